/*
 * Draws the inputs for a client's details on top of a form group that the parent creates and
 * keeps. What is typed goes straight into the parent's controls, so there are no outputs, and
 * validation is left to the group.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { ClientGroup } from './client-group';

/** A client's name, e-mail address and phone number, for a card. */
@Component({
  selector: 'client-fields',
  imports: [DeroUiComponentsModule, ReactiveFormsModule],
  template: `
    @let controls = group().controls;
    <dero-input
      label="First Name *"
      icon="icons/person-outline.svg"
      errorMessage="Please enter Client's first name"
      [formControl]="controls.firstName"
      [submitted]="submitted()"
    />
    <dero-input
      label="Last Name *"
      icon="icons/person-outline.svg"
      errorMessage="Please enter Client's last name"
      [formControl]="controls.lastName"
      [submitted]="submitted()"
    />
    <dero-input
      label="Email"
      icon="icons/mail-outline.svg"
      type="email"
      errorMessage="Please enter a valid email"
      [formControl]="controls.email"
      [submitted]="submitted()"
    />
    <dero-input-international-phone
      label="Phone Number"
      inputMode="numeric"
      errorMessage="Please enter a valid phone number."
      [defaultCountryCode]="countryCode()"
      [formControl]="controls.phone"
      [submitted]="submitted()"
    />
  `,
  styleUrl: '../../../components/fields/address-fields/field-stack.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ClientFieldsComponent {
  /**
   * Has to come from clientGroup, whose control names the template uses.
   */
  readonly group = input.required<ClientGroup>();
  /** Where the phone number is taken to be from until the pro picks another country. */
  readonly countryCode = input.required<string>();
  /**
   * Passed on to all four inputs. The parent owns this state and has to set it back itself, as
   * changeClientOption does on the screen for adding a job.
   */
  readonly submitted = input(false);
}
