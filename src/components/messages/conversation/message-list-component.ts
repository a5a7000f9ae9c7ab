/*
 * Lists the text and phone call entries of a chat in the order they come in, cut to `limit`. It
 * holds no state of its own: the link to the rest and the link to a job only emit, so the parent
 * has to raise `limit` or go elsewhere.
 */
import { booleanAttribute, ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import type { ChatJob, SharedInboxMessage } from '@/api/communication';
import { MessageComponent } from '@/components/messages/message/message-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { inTimeZone } from '@/utils/dates';

/** The messages of a chat, or its first ones with a link to the rest. */
@Component({
  selector: 'message-list',
  imports: [DeroUiComponentsModule, MessageComponent],
  template: `
    @for (message of shown(); track $index) {
      @let job = message.metadata?.job;
      <message [message]="message" [last]="$last && !hidden()">
        @if (linkJobs() && job?.id) {
          <span class="job-link">
            <dero-icon name="briefcase-outline" />
            <dero-text [body]="getJobDate(job!)" [translate]="false" (action)="openJob.emit(job!)" />
          </span>
        }
      </message>
    } @empty {
      <dero-row align="center"><dero-text helper="No Messages" /></dero-row>
    }
    @if (hidden(); as count) {
      <dero-row align="center">
        <dero-text
          [body]="'View ' + count + (count === 1 ? ' More Message' : ' More Messages')"
          (action)="showAll.emit()"
        />
      </dero-row>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .job-link {
      margin-left: auto;
      white-space: nowrap;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MessageListComponent {
  readonly messages = input.required<SharedInboxMessage[]>();
  readonly limit = input(Infinity);
  /** Whether a message about a job gets a link to it. */
  readonly linkJobs = input(false, { transform: booleanAttribute });
  readonly showAll = output();
  readonly openJob = output<ChatJob>();

  /**
   * Cuts first and filters afterwards, so `limit` counts entries of every type: with a limit of 3
   * and another type in second place, two rows appear. `Conversation.open` cuts the same way when
   * it marks messages as read.
   */
  protected readonly shown = computed(() =>
    this.messages()
      .slice(0, this.limit())
      .filter(({ type }) => type === 'text' || type === 'phone_call'),
  );
  /**
   * With 5 messages and a limit of 3 this is 2. The default limit gives minus infinity, which
   * becomes 0 and so hides the link.
   */
  protected readonly hidden = computed(() => Math.max(0, this.messages().length - this.limit()));

  /**
   * Uses the job's own time zone rather than the device's, so the day is that of the job's place.
   * March 7 gives "3/7 Job".
   */
  protected getJobDate({ start_datetime, timezone_name }: ChatJob): string {
    return `${inTimeZone(start_datetime, timezone_name).format('M/D')} Job`;
  }
}
