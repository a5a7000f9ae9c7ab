import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** One line of red text that says what went wrong; without a text it takes no room. */
@Component({
  selector: 'dero-error-message',
  template: `@if (text()) {
    <span>{{ text() }}</span>
  }`,
  host: { role: 'alert', '[hidden]': '!text()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ErrorMessageComponent {
  readonly text = input<string | null>();
}
