import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** Asks the pro to confirm a binding step, runs it and shows what went wrong. */
@Component({
  selector: 'confirm-page',
  template: `{{ title() }}`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ConfirmPage {
  readonly title = input('');
}
