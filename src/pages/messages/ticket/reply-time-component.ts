/*
 * Renders the expected reply time for a ticket type and, when the pro's e-mail is known, the
 * address as a second text. Keeping the address apart lets the sentence be translated while the
 * address is left as it is.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Concierge, type SupportType } from '@/api/concierge';
import { LocalSettings } from '@/core/store/local-settings';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { replySentence } from './reply-texts';

/** Says when and where the Concierge answers a ticket of this type. */
@Component({
  selector: 'reply-time',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-text [body]="sentence()" />
    @if (email(); as email) {
      <dero-text [body]="email + '.'" [translate]="false" />
    }
  `,
  styles: `
    :host {
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReplyTimeComponent {
  private readonly concierge = inject(Concierge);
  private readonly localSettings = inject(LocalSettings);

  readonly type = input.required<SupportType>();

  /**
   * Falls back to an empty text, which selects the in-app wording and hides the second text.
   */
  protected readonly email = computed(() => this.localSettings.get('proEmail') ?? '');
  protected readonly sentence = computed(() =>
    replySentence(this.concierge.getReplyTime(this.type()), this.email()),
  );
}
