/*
 * Displays rows handed in by the host and keeps two pieces of state: the page and the set of
 * selected rows. The page decides which slice of the data is shown, unless the host passes single
 * pages. Each change of the selection goes through the private select method, which stores the new
 * set and reports both the selected and the unselected rows. New data and a turn of the page both
 * empty the selection.
 */
import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  OnChanges,
  output,
  signal,
  SimpleChanges,
} from '@angular/core';
import { MatCheckbox } from '@angular/material/checkbox';
import { MatPaginator, type PageEvent } from '@angular/material/paginator';
import { MatSort, MatSortHeader, type Sort } from '@angular/material/sort';
import { DeviceFiles } from '@/core/platform/device-files';
import { Pressable } from '../pressable';
import { toCsv } from './csv';
import type { TableCell, TableRow } from './table-row';

/**
 * Rows in columns, to sort, select, page through and export. The column "Select" holds check boxes, the column
 * "last-column" an arrow. The host sorts: it passes the rows anew.
 */
@Component({
  selector: 'dero-table',
  imports: [MatCheckbox, MatPaginator, MatSort, MatSortHeader, Pressable],
  templateUrl: './table-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TableComponent implements OnChanges {
  private readonly deviceFiles = inject(DeviceFiles);

  readonly dataSource = input<TableRow[]>([]);
  readonly displayedColumns = input<string[]>([]);
  /** The headers, by position. */
  readonly columnslabels = input<string[]>([]);
  readonly rowsToShow = input(10);
  /** Set by hosts that pass one page at a time. */
  readonly totalRows = input<number>();
  readonly minColumnWidth = input(false, { transform: booleanAttribute });
  readonly showPaginator = input(true);
  readonly showColumnLines = input(true);
  readonly allRowIsClickable = input(false, { transform: booleanAttribute });
  readonly sortChange = output<Sort>();
  readonly selectedRowsChange = output<TableRow[]>();
  readonly unselectedRowsChange = output<TableRow[]>();
  readonly pageChange = output<PageEvent>();
  readonly cellClick = output<{ column: string; element: TableRow }>();

  /** A new total starts again at the first page. */
  protected readonly page = linkedSignal({
    source: () => ({ pageSize: this.rowsToShow(), total: this.totalRows() }),
    computation: ({ pageSize }) => ({ pageIndex: 0, pageSize }),
  });
  protected readonly selection = signal(new Set<TableRow>());

  protected readonly total = computed(() => this.totalRows() ?? this.dataSource().length);
  protected readonly rows = computed(() => {
    const rows = this.dataSource();
    const { pageIndex, pageSize } = this.page();
    // Fewer rows than the total mean that the host passed just one page, which is shown whole.
    // Otherwise the page is cut out here: of 25 rows at 10 a page, index 2 takes slice(20, 30) and
    // shows the last five.
    return rows.length < this.total() ? rows : rows.slice(pageIndex * pageSize, (pageIndex + 1) * pageSize);
  });
  /**
   * Comparing sizes is enough because the selection holds rows of the current data only;
   * ngOnChanges empties it when the data is replaced.
   */
  protected readonly isAllSelected = computed(() => this.selection().size === this.dataSource().length);

  ngOnChanges({ dataSource }: SimpleChanges<TableComponent>): void {
    // The selection knows rows by object identity, so it would not match new ones. The first data
    // is skipped: nothing is selected yet, and the host gets no event for it.
    if (dataSource && !dataSource.firstChange) {
      this.select(new Set());
    }
  }

  protected cell(row: TableRow, column: string): TableCell {
    // A row may lack a displayed column; the empty cell lets callers read value or action without
    // a check.
    return (row[column] as TableCell | undefined) ?? {};
  }

  protected onCellClick(column: string, row: TableRow, isFirst: boolean): void {
    // The cell's own action runs before the host hears of the click. With isFirst set, the action
    // is all that happens.
    this.cell(row, column).action?.();
    if (!isFirst) {
      this.cellClick.emit({ column, element: row });
    }
  }

  protected toggleAllRows(): void {
    // Takes the rows of the whole data, not just those on the page shown.
    this.select(new Set(this.isAllSelected() ? [] : this.dataSource()));
  }

  protected toggleRow(row: TableRow): void {
    // A copy, because a signal given the same set again would see no change and the check boxes
    // would not follow.
    const selection = new Set(this.selection());
    // The result of delete tells whether the row was selected; if not, it is added.
    if (!selection.delete(row)) {
      selection.add(row);
    }
    this.select(selection);
  }

  protected selectPage(event: PageEvent): void {
    this.page.set(event);
    this.pageChange.emit(event);
    // Comes after pageChange, so the host learns of the new page first and of the emptied
    // selection second.
    this.select(new Set());
  }

  protected exportCsv(): void {
    // The byte order mark tells spreadsheets the encoding.
    const text = `\uFEFF${toCsv(this.displayedColumns(), this.dataSource())}`;
    this.deviceFiles.download('DERO-export.csv', new Blob([text], { type: 'text/csv;charset=utf-8;' }));
  }

  private select(selection: Set<TableRow>): void {
    this.selection.set(selection);
    this.selectedRowsChange.emit([...selection]);
    // Unselected rows keep the order of the data, while the selected ones above come in the order
    // they were picked.
    this.unselectedRowsChange.emit(this.dataSource().filter((row) => !selection.has(row)));
  }
}
