/*
 * Decides when an autocomplete's suggestions are visible and which ones. Key presses and typing
 * mark the field as focused and cancel a pending hide, while leaving the field starts a timer that
 * clears the mark. The list is computed from that mark, the options and the shown text, so no
 * handler fills it. A chosen suggestion sets the inherited value and is emitted to the screen.
 */
import {
  afterNextRender,
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { MatAutocompleteModule } from '@angular/material/autocomplete';
import { MatFormFieldModule } from '@angular/material/form-field';
import { MatInput } from '@angular/material/input';
import { ErrorMessageComponent } from '../error-message/error-message-component';
import { FieldBase } from '../field-base';
import { FieldLabelComponent } from '../field-label/field-label-component';
import { matchingSuggestions, Suggestion } from './suggestion';

const HIDE_DELAY = 1500;

/** A text field with suggestions, which it finds itself or the screen replaces while the pro types. */
@Component({
  selector: 'dero-auto-complete',
  imports: [MatAutocompleteModule, MatFormFieldModule, MatInput, ErrorMessageComponent, FieldLabelComponent],
  templateUrl: './autocomplete-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AutocompleteComponent<T extends Suggestion> extends FieldBase<string> {
  readonly options = input<T[]>();
  /**
   * When true, `suggestions` no longer depends on `isFocused`, so the hide timer has no effect on
   * the list.
   */
  readonly showOnFocus = input(false, { transform: booleanAttribute });
  readonly isToSearchBetweenOptions = input(false, { transform: booleanAttribute });
  /** Chosen as soon as the field is shown. */
  readonly selected = input<T | Record<string, never>>();
  readonly showGoogleIcon = input(false, { transform: booleanAttribute });
  readonly action = output<T>();

  private readonly isFocused = signal(false);
  private hideTimer?: ReturnType<typeof setTimeout>;

  /** The text of the suggestion whose value the field holds, else the value as typed. */
  protected readonly shownText = computed(
    () => this.options()?.find(({ value }) => value === this.value)?.display || (this.value ?? ''),
  );
  protected readonly suggestions = computed(() => {
    const options = this.options() ?? [];
    if (!this.showOnFocus() && !this.isFocused()) return [];
    // When searching, a blank text finds nothing; otherwise the options appear unfiltered and in
    // the order given.
    return this.isToSearchBetweenOptions() ? matchingSuggestions(options, this.shownText()) : options;
  });

  constructor() {
    super();
    // Inputs are not set yet in the constructor, so the preset choice waits for the first render.
    // The `in` test skips an empty object, and later changes of `selected` are not followed.
    afterNextRender(() => {
      const selected = this.selected();
      if (selected && 'value' in selected) this.choseItem(selected as T);
    });
    inject(DestroyRef).onDestroy(() => clearTimeout(this.hideTimer));
  }

  protected onKeyDown(): void {
    clearTimeout(this.hideTimer);
    this.isFocused.set(true);
  }

  protected takeText(text: string): void {
    this.onKeyDown();
    this.value = text;
  }

  protected onFocusOut(): void {
    // Keeps at most one timer pending. Otherwise a second blur would overwrite the first handle,
    // and typing could no longer cancel that timer.
    clearTimeout(this.hideTimer);
    this.hideTimer = setTimeout(() => this.isFocused.set(false), HIDE_DELAY);
  }

  protected choseItem(suggestion: T): void {
    this.value = suggestion.value;
    this.action.emit(suggestion);
  }

  protected readonly textOf = (suggestion: T | string | null): string =>
    typeof suggestion === 'string' ? suggestion : (suggestion?.display ?? '');
}
