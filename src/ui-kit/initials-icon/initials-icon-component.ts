/*
 * Derives at most two initials from a full name and shows them as the badge's whole text.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';

/** Round badge with a person's initials, where no photo is shown. */
@Component({
  selector: 'dero-initials-icon',
  template: `{{ nameInitials() }}`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InitialsIconComponent {
  readonly fullName = input<string | null>();

  protected readonly nameInitials = computed(() => {
    const words = this.fullName()?.split(/\s/) ?? [];
    // First letter or digit of each word in any script; words without one drop out.
    const initials = words.flatMap((word) => word.match(/[\p{L}\p{N}]/u) ?? []);
    // First and last only: M, A, L gives "ML", and a single A isn't doubled.
    return [...initials.slice(0, 1), ...initials.slice(1).slice(-1)].join('').toUpperCase();
  });
}
