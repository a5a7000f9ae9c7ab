/*
 * Shows the feature whose key came with the navigation and sends the pro's wish for it with a
 * note. Entry sets the key, and the feature and isService are computed from it. Sending ends in a
 * result whose button leads on, and a repeated wish gets a result of its own instead of an error.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { UpcomingFeature } from '@/api/upcoming-feature';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { failureText } from '@/core/gateway/failure';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { FEATURES } from './features';

const REQUESTED = {
  header: 'Feature Requested',
  body: 'DERO will let you know when this feature is available for you.',
};
const ALREADY_REQUESTED = {
  header: 'Feature Already Requested',
  body: `You already requested this feature.  ${REQUESTED.body}`,
};

/** Explains a feature that is still to come and takes the pro's wish for it. */
@Component({
  selector: 'upcoming-feature',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  templateUrl: './upcoming-feature-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class UpcomingFeaturePage extends FormBase {
  private readonly navController = inject(CustomNavController);
  private readonly upcomingFeature = inject(UpcomingFeature);

  protected readonly note = new FormControl('', { nonNullable: true });
  protected readonly key = signal<string | null>(null);

  /**
   * Undefined before entry has set the key, and for a key that FEATURES doesn't list.
   */
  protected readonly feature = computed(() => FEATURES[this.key() ?? '']);
  /**
   * The key must match the entry in FEATURES letter for letter.
   */
  protected readonly isService = computed(() => this.key() === 'other_services');

  ionViewWillEnter(): void {
    this.key.set(this.navController.getParam('upcoming-feature', 'feature', true));
  }

  protected readonly requestFeature = () =>
    this.attempt(async () => {
      // Both outcomes use this button. Without a nextPage parameter it leads to the dashboard.
      const button = {
        buttonText: 'Ok',
        buttonRoute: this.navController.getParam('upcoming-feature', 'nextPage') ?? 'dashboard',
      };
      try {
        await this.upcomingFeature.requestUpcomingFeature(this.key()!, this.note.value);
        await this.showResult({ ...REQUESTED, ...button });
      } catch (failure) {
        // A repeated wish is recognized only by the exact text of the failure, so this string has
        // to follow any change of that wording. Other failures, including one from showing the
        // first result, are thrown on to attempt.
        if (failureText(failure) !== 'You have already voted on this feature!') throw failure;
        await this.showResult({ ...ALREADY_REQUESTED, ...button });
      }
    });
}
