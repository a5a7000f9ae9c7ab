/*
 * Fetches the cancellation reasons when the component starts and offers them in a select bound to
 * the parent's form control. Each run of loadReasons ends with either reasons or loadError filled,
 * and the template shows the retry box while loadError holds text and the select otherwise. The
 * retry box and retryFailedLoad both go back through loadReasons.
 */
import { ChangeDetectionStrategy, Component, inject, input, type OnInit, signal } from '@angular/core';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { ServerData } from '@/api/server-data';
import { LoadFailureComponent } from '@/components/loading/load-failure/load-failure-component';
import { Loading } from '@/core/loading/loading';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { SelectItem } from '@/ui-kit/select/select-item';
import { MWNotices } from '@/workflow/mw-notices';

/** Asks why the pro cancels jobs. */
@Component({
  selector: 'cancel-reason',
  imports: [DeroUiComponentsModule, LoadFailureComponent, ReactiveFormsModule],
  template: `
    @if (loadError()) {
      <load-failure class="one-line" [text]="loadError()" (retry)="loadReasons()" />
    } @else {
      <dero-card>
        <dero-select
          label="Why are you cancelling?"
          [errorMessage]="errorMessage()"
          [items]="reasons()"
          [formControl]="control()"
          [submitted]="submitted()"
        />
      </dero-card>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CancelReasonComponent implements OnInit {
  private readonly mwNotices = inject(MWNotices);
  private readonly serverData = inject(ServerData);

  readonly control = input.required<FormControl<number | null>>();
  readonly submitted = input.required<boolean>();
  readonly errorMessage = input.required<string>();
  /** A change of hours has other reasons than a call-out. */
  readonly forCallOut = input(true);

  protected readonly loadError = signal('');
  protected readonly reasons = signal<SelectItem<number>[]>([]);

  /**
   * The load waits for this hook because inputs aren't bound yet in the constructor, where
   * forCallOut would still read as its default, true.
   */
  ngOnInit(): void {
    void this.loadReasons();
  }

  /**
   * For a parent that holds this component: without a failed load it does nothing, so reasons that
   * are already there aren't fetched again.
   */
  async retryFailedLoad(): Promise<void> {
    if (this.loadError()) await this.loadReasons();
  }

  @Loading()
  protected async loadReasons(): Promise<void> {
    // Empty text means no failure, so this brings the select back while the new request runs.
    this.loadError.set('');
    try {
      const reasons = await this.serverData.cancelReasons(this.forCallOut());
      // The control holds the id, not the text: id 4 with title "Sick" becomes value 4 shown as
      // "Sick".
      this.reasons.set(reasons.map(({ title, id }) => ({ viewValue: title, value: id })));
    } catch (failure) {
      this.loadError.set(await this.mwNotices.buildErrorAlert(failure));
    }
  }
}
