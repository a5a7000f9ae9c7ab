/*
 * Lays out the answers in columns and passes the chosen one on as `value` and through
 * `optionChange`. The columns are written by `showItems` alone: on init, when new items arrive, on
 * expanding, and when an order comes after that. Answers can stay hidden until `expandOptions`
 * raises `showAllItems`, which empties `hiddenValues`, so that the same cut then yields all of
 * them.
 */
import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  HostAttributeToken,
  inject,
  input,
  OnChanges,
  OnInit,
  output,
  signal,
  SimpleChanges,
  viewChild,
} from '@angular/core';
import { MatRadioGroup, MatRadioModule } from '@angular/material/radio';
import { ErrorMessageComponent } from '../error-message/error-message-component';
import { FieldBase } from '../field-base';
import { ImageComponent } from '../image/image-component';
import { RowComponent } from '../row/row-component';
import { SelectItem } from '../select/select-item';
import { TextComponent } from '../text/text-component';
import { orderItems, splitInColumns } from './columns';

/** A question with its answers, of which one can be chosen. */
@Component({
  selector: 'dero-radio-button',
  imports: [MatRadioModule, ErrorMessageComponent, ImageComponent, RowComponent, TextComponent],
  templateUrl: './radio-button-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RadioButtonComponent<T extends SelectItem>
  extends FieldBase<T['value']>
  implements OnChanges, OnInit
{
  private readonly hostClass = inject(new HostAttributeToken('class'), { optional: true });

  readonly items = input.required<T[]>();
  readonly helper = input<string>();
  readonly highlightLabel = input(false, { transform: booleanAttribute });
  readonly linkText = input<string>();
  /** Whether the chosen answer rules the pro out, which `selectMessage` explains. */
  readonly selectError = input(false, { transform: booleanAttribute });
  readonly selectMessage = input<string>();
  /**
   * The number of columns aimed at, not the items in each: 6 items with 2 give two columns of 3.
   */
  readonly chunkSize = input(1);
  readonly hideItemValues = input<T['value'][]>([]);
  /** Positions of the first items that go first once all options are shown. */
  readonly ordenation = input<number[]>();
  readonly optionChange = output<T>();
  readonly linkAction = output();
  readonly showAllOptions = output();

  private readonly group = viewChild.required(MatRadioGroup);
  /**
   * Shallow copies taken once on init; the positions in `ordenation` count within this list.
   */
  private initialItems: T[] = [];
  protected readonly columns = signal<T[][]>([]);
  private readonly showAllItems = signal(false);

  private readonly hiddenValues = computed(() => (this.showAllItems() ? [] : this.hideItemValues()));
  protected readonly hasMore = computed(() => this.hiddenValues().length > 0);
  /**
   * Read once from the static class attribute, so a class bound later has no effect here.
   */
  protected readonly sideBySide = !!this.hostClass?.split(' ').includes('horizontal-align');

  constructor() {
    super();
    this.afterWrite(() => (this.group().value = this.value));
  }

  ngOnInit(): void {
    this.initialItems = this.items().map((item) => ({ ...item }));
    this.showItems(this.initialItems);
  }

  /**
   * Angular calls this before `ngOnInit` the first time, so the first items are left to that
   * method.
   */
  ngOnChanges({ items, ordenation }: SimpleChanges): void {
    if (items && !items.firstChange) this.showItems(this.items());
    const positions = this.ordenation();
    if (ordenation && positions && this.showAllItems())
      this.showItems(orderItems(this.initialItems, positions));
  }

  protected onChange(item: T): void {
    this.value = item.value;
    this.optionChange.emit(item);
  }

  /**
   * The flag comes first, since `showItems` reads the hidden values through it and would otherwise
   * leave out the same answers again. The event goes last, so an order set in response finds the
   * flag raised.
   */
  protected expandOptions(): void {
    this.showAllItems.set(true);
    this.showItems(this.initialItems);
    this.showAllOptions.emit();
  }

  private showItems(items: T[]): void {
    this.columns.set(splitInColumns(items, this.hiddenValues(), this.chunkSize()));
  }
}
