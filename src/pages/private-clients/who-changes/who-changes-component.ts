/*
 * Turns the choice between client and pro into a ChangeSource and hands it to the parent's action.
 * The pro's own change goes on at once without a fee, and so does a client's when there is no job
 * data or the change is not late. Otherwise a dialog settles the fee first.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { Dialogs } from '@/core/navigation/dialogs';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { type ChangeSource, isLateChange, type JobStart } from '../job-changes';

/** Asks whether the client or the pro changes a job and, for a client's late change, about the fee. */
@Component({
  selector: 'who-changes',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-wrapper>
      <dero-row align="center"><dero-text [body]="question()" /></dero-row>
      <dero-button class="primary" text="Client {{ clientName() }}" [action]="client" />
      <dero-button class="primary" text="Me" [action]="me" />
    </dero-wrapper>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WhoChangesComponent {
  private readonly dialogs = inject(Dialogs);

  readonly question = input.required<string>();
  readonly clientName = input.required<string>();
  readonly jobData = input.required<JobStart | null>();
  /**
   * A function input instead of an output, so that its promise can be returned to the button that
   * started it.
   */
  readonly action = input.required<(source: ChangeSource) => Promise<unknown>>();

  protected readonly me = () => this.action()({ cancelledBy: 'ruzurozoro', withFee: false });

  protected readonly client = () => {
    const proceed = (withFee: boolean) => this.action()({ cancelledBy: 'customer', withFee });
    const job = this.jobData();
    if (!job || !isLateChange(job)) return proceed(false);
    // Confirming yields true, which proceed takes as withFee.
    return this.dialogs.ask(
      {
        title: 'Bill Cancellation Fee?',
        body: 'Do you want to bill them a cancellation fee per your settings?',
        backText: 'No',
        confirmText: 'Yes',
        sameRowButtons: false,
        // Answering No declines the fee, not the change, which still goes on.
        customBackAction: () => proceed(false),
      },
      async () => true,
      proceed,
    );
  };
}
