import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { ResultDialog } from '@/core/navigation/result';

/** Shows the outcome of an action and the way forward, as a screen or as a dialog. */
@Component({
  selector: 'success-page',
  template: `{{ modalParams()?.header }}`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SuccessPage {
  readonly modalParams = input<ResultDialog>();
}
