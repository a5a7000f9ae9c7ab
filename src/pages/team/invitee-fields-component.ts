/*
 * Supplies the e-mail, first name and consent controls of an invitation, and a component that
 * draws fields for the first two. The host calls inviteeControls() and passes the same control
 * objects back in, so what is typed lands directly in the host's form. The consent control has no
 * field in this template: a host has to show one itself, or the form it belongs to stays invalid.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { FormValidators } from '@/utils/form-validators';

/** What a pro confirms before inviting someone. */
export const RESPONSIBILITY =
  "I understand I'm responsible for jobs I delegate to team members, including insurance, safety, compliance, legal, and employment obligations.";

/** The controls that every invitation needs. Call it in an injection context. */
export function inviteeControls() {
  const builder = inject(NonNullableFormBuilder);
  // Being non-nullable, the controls return to these starting values on reset, so consent falls
  // back to false and has to be given again.
  return {
    email: builder.control('', [Validators.required, FormValidators.validateEmail]),
    firstName: builder.control('', Validators.required),
    understand: builder.control(false, Validators.requiredTrue),
  };
}

/** The e-mail address and first name of a person to invite. */
@Component({
  selector: 'invitee-fields',
  imports: [DeroUiComponentsModule, ReactiveFormsModule],
  template: `
    <dero-input
      label="Email"
      icon="icons/mail-outline.svg"
      type="email"
      autoComplete="off"
      errorMessage="Please enter a valid email."
      [formControl]="controls().email"
      [submitted]="submitted()"
    />
    <dero-input
      label="First Name"
      icon="icons/person-circle-outline.svg"
      autoComplete="off"
      errorMessage="Please enter a name."
      [formControl]="controls().firstName"
      [submitted]="submitted()"
    />
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-m);
      padding-block: var(--space-xs);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InviteeFieldsComponent {
  /**
   * Typed after the factory's result, so a control added there is required here too.
   */
  readonly controls = input.required<ReturnType<typeof inviteeControls>>();
  readonly submitted = input.required<boolean>();
}
