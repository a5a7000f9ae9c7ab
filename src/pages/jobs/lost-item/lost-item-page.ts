/*
 * Takes a description of the missing item and sends it with the two job ids from the route. The
 * submit wrapper of FormBase runs the request, then the moment for the backend, then the step to
 * the success page. That order matters: each step is awaited, so a failure keeps the later ones
 * from happening.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { LostItem } from '@/api/lost-item';
import { mwMoments } from '@/api/mw-moments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { MWService } from '@/workflow/mw-service';

/** Reports something that the pro left at a client's home. */
@Component({
  selector: 'page-lost-item',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="Missing Item" canGoBack />
      <form [formGroup]="form">
        <dero-wrapper>
          <dero-card>
            <dero-textarea
              label="Please describe the item"
              errorMessage="Please describe the item"
              icon="icons/alert-circle-outline.svg"
              formControlName="description"
              [submitted]="submitted()"
            />
          </dero-card>
          <dero-button class="secondary" text="Confirm" [action]="initiateLostItem" />
          <dero-error-message [text]="errorMessage()" />
          <dero-row align="center"><dero-text body="We will notify the other party." /></dero-row>
        </dero-wrapper>
      </form>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class LostItemPage extends FormBase {
  private readonly lostItem = inject(LostItem);
  private readonly mwService = inject(MWService);
  private readonly navController = inject(CustomNavController);
  private readonly route = inject(ActivatedRoute).snapshot.paramMap;

  /**
   * The control is non-nullable, so a reset brings back the empty text instead of null and the
   * description stays a string.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({ description: ['', Validators.required] });

  /**
   * An arrow function in a field, because the button gets it as a value and it must keep its
   * "this".
   */
  protected readonly initiateLostItem = () =>
    this.submit(this.form, async () => {
      // Route parameters are text, while the API is given numbers.
      const jobId = Number(this.route.get('jobId'));
      await this.lostItem.initiateLostItem({
        jobId,
        hkJobId: Number(this.route.get('hkJobId')),
        description: this.form.getRawValue().description,
      });
      // Sent after the report has gone through, so the moment isn't recorded for one that failed.
      await this.mwService.sendMomentToBackend(mwMoments.initiatedLostItem, 'lost-item', jobId);
      // A pro who left during the requests gets the result as a message and isn't pulled to
      // another page.
      if (!this.isActive) return this.showResult({ header: 'Client Emailed' });
      // Takes the place of the form in the history, so that going back doesn't lead to a report
      // already sent.
      await this.navController.navigateForward('lost-item-success', undefined, { replaceUrl: true });
    });
}
