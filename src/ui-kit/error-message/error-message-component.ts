import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** One line of red text that says what went wrong. */
@Component({
  selector: 'dero-error-message',
  template: `<span [innerHTML]="text()"></span>`,
  host: { role: 'alert' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ErrorMessageComponent {
  readonly text = input<string>();
}
