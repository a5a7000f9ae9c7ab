/*
 * Drop-down list whose value can come from a form, from its inputs or from the user's choice. The
 * items are translated if asked, then narrowed by the search text, and the label of the chosen one
 * is looked up among the translated items. A choice by the user is stored first and announced to
 * the host afterwards.
 */
import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  OnChanges,
  OnInit,
  output,
  signal,
  SimpleChanges,
  viewChild,
} from '@angular/core';
import { FormsModule } from '@angular/forms';
import { MatSelect, MatSelectModule } from '@angular/material/select';
import { NgxMatSelectSearchModule } from 'ngx-mat-select-search';
import { IconComponent } from '../icon/icon-component';
import { ENABLE_SEARCH_MIN_ITEMS, searchItems, SelectSearchDefaults } from '../select/search-items';
import { SelectItem } from '../select/select-item';
import { TextComponent } from '../text/text-component';
import { Translation } from '../translation';
import { ValueAccessorBase } from '../value-accessor-base';

/** A small drop-down list that chooses what a list screen shows. */
@Component({
  selector: 'dero-filter',
  imports: [FormsModule, MatSelectModule, NgxMatSelectSearchModule, IconComponent, TextComponent],
  providers: [SelectSearchDefaults],
  templateUrl: './filter-component.html',
  host: { '[class.fit-content]': 'fitContent()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FilterComponent<V extends string | number | boolean>
  extends ValueAccessorBase<V>
  implements OnChanges, OnInit
{
  private readonly translation = inject(Translation);

  readonly items = input.required<SelectItem<V>[]>();
  readonly initValue = input<V>();
  readonly newValue = input<V>();
  readonly fitContent = input(false, { transform: booleanAttribute });
  readonly translate = input(false, { transform: booleanAttribute });
  readonly label = input<string>();
  readonly icon = input<string>();
  readonly searchPlaceholder = input('');
  readonly optionChange = output<V>();

  private readonly select = viewChild.required(MatSelect);
  protected readonly searchText = signal('');

  /**
   * Copies each item with its translated text and leaves the host's items untouched. A text
   * without a translation stays as it is.
   */
  private readonly translatedItems = computed(() =>
    this.translate()
      ? this.items().map((item) => ({
          ...item,
          viewValue: this.translation.of(item.viewValue) ?? item.viewValue,
        }))
      : this.items(),
  );
  /**
   * Follows the full list, not the narrowed one, so the search field can't vanish while someone
   * types in it.
   */
  protected readonly showSearch = computed(() => this.items().length > ENABLE_SEARCH_MIN_ITEMS);
  /**
   * Undefined while no item has the current value.
   */
  protected readonly chosenLabel = computed(
    () => this.translatedItems().find(({ value }) => value === this.value)?.viewValue,
  );
  /**
   * Searches the translated texts, which are those the user reads.
   */
  protected readonly listedItems = computed(() => searchItems(this.translatedItems(), this.searchText()));

  constructor() {
    super();
    this.afterWrite(() => (this.select().value = this.value));
  }

  /**
   * Angular calls this once, after the first ngOnChanges, so initValue wins when both inputs are
   * set from the start. Only undefined counts as not given: false, 0 and '' are taken.
   */
  ngOnInit(): void {
    if (this.initValue() !== undefined) this.value = this.initValue();
  }

  ngOnChanges({ newValue }: SimpleChanges): void {
    if (newValue && this.newValue()) this.value = this.newValue();
  }

  protected onChange(value: V): void {
    this.value = value;
    // Emits in a later task, when the value is stored and the handling of the current event is
    // over.
    setTimeout(() => this.optionChange.emit(value));
  }
}
