/*
 * Checks that typing cancels every pending hide of the suggestions.
 */
import { TestBed } from '@angular/core/testing';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { AutocompleteComponent } from './autocomplete-component';

describe('AutocompleteComponent', () => {
  afterEach(() => void vi.useRealTimers());

  it('keeps its suggestions while the pro types, after the field lost the focus twice', async () => {
    const fixture = TestBed.createComponent(AutocompleteComponent);
    fixture.componentRef.setInput('options', [{ value: '1', display: 'Rosa' }]);
    await fixture.whenStable();
    const field: HTMLInputElement = fixture.nativeElement.querySelector('input');

    vi.useFakeTimers();
    // Each blur starts a timer of 1500 ms. If the second blur left the first timer running, that
    // one would fire within the 2000 ms below and empty the list.
    for (const type of ['blur', 'blur', 'input']) field.dispatchEvent(new Event(type));
    vi.advanceTimersByTime(2000);
    expect(fixture.componentInstance['suggestions']()).toHaveLength(1);
  });
});
