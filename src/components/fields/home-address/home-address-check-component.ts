/*
 * Chooses between two messages about one address group. After a submit, a post-office box gets its
 * own error in place of the address confirmation; in every other case the confirmation decides for
 * itself what to show. While the confirmation renders nothing, the host is hidden, so it takes no
 * space in the parent's layout.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { AddressConfirmationComponent } from '@/components/fields/address-fields/address-confirmation-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { HomeAddressGroup } from './home-address-group';

/** Says why the pro's address can't be saved: it is a post-office box, or it wasn't chosen from the suggestions. */
@Component({
  selector: 'home-address-check',
  imports: [AddressConfirmationComponent, DeroUiComponentsModule],
  template: `
    @if (submitted() && group().isPoBox()) {
      <dero-error-message
        text="Unfortunately you must have a physical address in order to accurately determine your service area, and PO boxes cannot be used. Clients do not see your address. Please add a different address."
      />
    } @else {
      <address-confirmation [group]="group()" [submitted]="submitted()" />
    }
  `,
  styles: `
    :host(:has(> address-confirmation:empty)) {
      display: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HomeAddressCheckComponent {
  /**
   * Must be the same instance that the address fields edit, or the message would judge another
   * address.
   */
  readonly group = input.required<HomeAddressGroup>();
  readonly submitted = input.required<boolean>();
}
