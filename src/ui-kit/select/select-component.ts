/*
 * Joins a Material select to the value that FieldBase holds. Choices come from one of two inputs,
 * pass through the search text and reach the template as shownItems. A value written from outside
 * is handed to the Material select by the callback set up in the constructor; a change by the user
 * takes the other way, through onChange.
 */
import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  input,
  model,
  OnInit,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { FormsModule } from '@angular/forms';
import { MatFormFieldModule } from '@angular/material/form-field';
import { MatSelect, MatSelectModule } from '@angular/material/select';
import { NgxMatSelectSearchModule } from 'ngx-mat-select-search';
import { ErrorMessageComponent } from '../error-message/error-message-component';
import { FieldBase } from '../field-base';
import { FieldLabelComponent } from '../field-label/field-label-component';
import { ENABLE_SEARCH_MIN_ITEMS, searchItems, SelectSearchDefaults } from './search-items';
import { SelectItem } from './select-item';

/** A drop-down list of choices, with a search field in a long one. */
@Component({
  selector: 'dero-select',
  imports: [
    FormsModule,
    MatFormFieldModule,
    MatSelectModule,
    NgxMatSelectSearchModule,
    ErrorMessageComponent,
    FieldLabelComponent,
  ],
  providers: [SelectSearchDefaults],
  templateUrl: './select-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SelectComponent<V extends string | number | boolean>
  extends FieldBase<V | V[]>
  implements OnInit
{
  readonly items = input<SelectItem<V>[]>();
  /** The choices when `items` is not given. */
  readonly listedItems = input<SelectItem<V>[]>([]);
  /** Shown in the closed field while no choice has the value. */
  readonly selectedItem = input<SelectItem<V>>();
  readonly smallText = input(false, { transform: booleanAttribute });
  /** For a field too narrow for its label at full size. */
  readonly alwaysFloatLabel = input(false, { transform: booleanAttribute });
  readonly hideSearch = input(false, { transform: booleanAttribute });
  readonly searchPlaceholder = input('');
  readonly multiple = input(false, { transform: booleanAttribute });
  override readonly disableElement = model(false);
  readonly optionChange = output<V | V[]>();
  /** Each pick, also of the choice that the field holds already. */
  readonly pick = output<V>();

  private readonly select = viewChild.required(MatSelect);
  protected readonly showSearch = signal(false);
  protected readonly searchText = signal('');

  /**
   * Only null or undefined falls through to listedItems: an empty items array counts as given and
   * leaves the list empty.
   */
  private readonly allItems = computed(() => this.items() ?? this.listedItems());
  protected readonly shownItems = computed(() => searchItems(this.allItems(), this.searchText()));
  /**
   * Values are compared as strings, so 3 matches "3" and true matches "true". With several values,
   * [3, 4] turns into "3,4", which matches neither choice, and selectedItem takes over. A choice
   * without an icon yields undefined.
   */
  protected readonly chosenWithIcon = computed(() => {
    const chosen =
      this.allItems().find(({ value }) => String(value) === String(this.value)) ?? this.selectedItem();
    return chosen?.icon ? chosen : undefined;
  });

  constructor() {
    super();
    // The required view query is read inside the callback because it has no result yet in the
    // constructor and would throw there.
    this.afterWrite(() => (this.select().value = this.value));
  }

  ngOnInit(): void {
    // Decided once, from the choices present at this moment: five give no search field, six do.
    this.showSearch.set(!this.hideSearch() && this.allItems().length > ENABLE_SEARCH_MIN_ITEMS);
  }

  protected onChange(value: V | V[]): void {
    // Stored before the event goes out, so that a listener reading the field finds the new value.
    this.value = value;
    this.optionChange.emit(value);
  }
}
