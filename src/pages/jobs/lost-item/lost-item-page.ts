import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { LostItem } from '@/api/lost-item';
import { mwMoments } from '@/api/mw-moments';
import { TopNavComponent } from '@/components/top-nav/top-nav-component';
import { failureText } from '@/core/gateway/failure';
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
      <dero-wrapper>
        <dero-card>
          <dero-textarea
            label="Please describe the item"
            errorMessage="Please describe the item"
            icon="icons/alert-circle-outline.svg"
            [formControl]="description"
            [submitted]="submitted()"
          />
        </dero-card>
        <dero-button class="secondary" text="Confirm" [action]="initiateLostItem" />
        @if (errorMessage(); as text) {
          <dero-error-message [text]="text" />
        }
        <dero-row align="center"><dero-text body="We will notify the other party." /></dero-row>
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class LostItemPage {
  private readonly lostItem = inject(LostItem);
  private readonly mwService = inject(MWService);
  private readonly navController = inject(CustomNavController);
  private readonly route = inject(ActivatedRoute).snapshot.paramMap;

  protected readonly description = new FormControl('', {
    nonNullable: true,
    validators: Validators.required,
  });
  protected readonly submitted = signal(false);
  protected readonly errorMessage = signal('');

  protected readonly initiateLostItem = async (): Promise<void> => {
    this.submitted.set(true);
    const description = this.description.value;
    if (!description) return;
    const jobId = Number(this.route.get('jobId'));
    try {
      await this.lostItem.initiateLostItem({
        jobId,
        hkJobId: Number(this.route.get('hkJobId')),
        description,
      });
      await this.mwService.sendMomentToBackend(mwMoments.initiatedLostItem, 'lost-item', jobId);
    } catch (failure) {
      return this.errorMessage.set(failureText(failure) || 'Something went wrong.');
    }
    await this.navController.navigateForward('lost-item-success', undefined, { replaceUrl: true });
  };
}
