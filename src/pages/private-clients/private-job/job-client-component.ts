/*
 * Shows a job's client with a call link, a message box and the newest part of the conversation.
 * The parent supplies both the job details and the Conversation; this component renders that
 * conversation but never opens it. Two ways lead out: the phone link and the page with all
 * messages of the job.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { PrivateJobDetails } from '@/api/private-client';
import { ChatStateComponent } from '@/components/messages/conversation/chat-state-component';
import type { Conversation } from '@/components/messages/conversation/conversation';
import { MessageBoxComponent } from '@/components/messages/conversation/message-box-component';
import { MessageListComponent } from '@/components/messages/conversation/message-list-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName } from '@/utils/job-texts';

/**
 * Used twice: here as the limit of the list, and by the job page when it opens the conversation.
 * Sharing the constant keeps the two numbers equal.
 */
export const SHOWN_MESSAGES = 3;

/** The client of a private job, with the latest messages about it and the ways to get in touch. */
@Component({
  selector: 'job-client',
  imports: [ChatStateComponent, DeroUiComponentsModule, MessageBoxComponent, MessageListComponent],
  template: `
    @let customer = details().customer;
    <dero-card>
      <dero-row alignLastItemRight>
        <dero-icon class="header-size" name="account" />
        <dero-text [header]="name()" [translate]="false" />
        <span>
          @if (customer.phone_number; as number) {
            <dero-text body="Call" (action)="call(number)" />
          }
        </span>
      </dero-row>
      @if (customer.is_premium) {
        <dero-row><dero-text body="Big Spender: They book many jobs." /></dero-row>
      }
      <message-box [conversation]="conversation()" />
      <chat-state [conversation]="conversation()">
        <message-list
          [messages]="conversation().messages()"
          [limit]="limit"
          (showAll)="goToJobMessagesPage()"
        />
      </chat-state>
    </dero-card>
  `,
  styles: `
    message-box {
      margin-top: var(--space-m);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JobClientComponent {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly navController = inject(CustomNavController);

  readonly details = input.required<PrivateJobDetails>();
  /**
   * The object belongs to the parent, which has to open it for the job shown in details, since
   * nothing here compares the two.
   */
  readonly conversation = input.required<Conversation>();

  /**
   * Templates reach only members of the class, so the module constant needs this field.
   */
  protected readonly limit = SHOWN_MESSAGES;
  protected readonly name = computed(() => clientName(this.details().customer));

  protected call(number: string): void {
    // Needs a number that isn't empty; the template ensures it by drawing the link only when
    // phone_number is set.
    this.browser.openUrl(`tel://${number}`);
  }

  protected goToJobMessagesPage(): void {
    // Despite its name this is the whole details object, hence job.job.id for the path, and the
    // messages page receives all of it under the key job.
    const job = this.details();
    void this.navController.navigateForward(`private-job-messages/${job.job.id}`, { job });
  }
}
