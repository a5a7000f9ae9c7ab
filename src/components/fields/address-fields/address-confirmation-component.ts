/*
 * Watches an AddressGroup and shows, apart from the address fields, what keeps its street from
 * being accepted. The question itself is a template that the group holds, and it is drawn only
 * while the street has the `unconfirmed` error. With neither question nor error the host is empty
 * and takes no space.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { map, startWith, switchMap } from 'rxjs';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { AddressGroup } from './address-group';

/** The card that asks for one of the suggestions, and the error row of the address search. */
@Component({
  selector: 'address-confirmation',
  imports: [DeroUiComponentsModule, NgTemplateOutlet],
  template: `
    @if (unconfirmed()) {
      <ng-container [ngTemplateOutlet]="group().noAddressPickedTemplate()" />
    }
    <!-- Even an empty error row would keep the host from being empty. -->
    @if (error(); as text) {
      <dero-error-message [text]="text" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-m);
    }
    :host(:empty) {
      display: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddressConfirmationComponent {
  readonly group = input.required<AddressGroup>();
  readonly submitted = input(false);

  /**
   * Control errors are no signals, so status changes carry them here. `startWith` reads the
   * present state, as `statusChanges` reports only later ones, and `switchMap` drops the former
   * group's control when the input changes.
   */
  protected readonly unconfirmed = toSignal(
    toObservable(this.group).pipe(
      switchMap(({ controls: { address } }) =>
        address.statusChanges.pipe(
          startWith(null),
          map(() => address.hasError('unconfirmed')),
        ),
      ),
    ),
  );
  protected readonly error = computed(() => {
    const { invalidAddressError, searchError } = this.group();
    // A failed search shows at once and comes first; an unconfirmed street is reported only after
    // submitting.
    return searchError() || (this.submitted() && this.unconfirmed() ? invalidAddressError() : '');
  });
}
