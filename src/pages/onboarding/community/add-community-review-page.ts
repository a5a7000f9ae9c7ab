/*
 * Takes one text for the destination named in the route and saves it as a community review. Entry
 * first makes sure that the destination is known and then loads the user, whose id is needed for
 * sending. Confirming checks the box, submits the text through a sender that can look up earlier
 * reviews, and ends on a result screen.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { ActiveInCommunity } from '@/api/active-in-community';
import { StatementBoxComponent } from '@/components/cards/statement-box/statement-box-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Sender } from '@/core/gateway/sender';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { sameText } from '@/utils/texts';

/** Takes the link to the pro's business, or their review, for one destination. */
@Component({
  selector: 'add-community-review',
  imports: [
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    ReactiveFormsModule,
    StatementBoxComponent,
    TopNavComponent,
  ],
  templateUrl: './add-community-review-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddCommunityReviewPage extends Timeout {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly builder = inject(NonNullableFormBuilder);
  private readonly community = inject(ActiveInCommunity);
  private readonly destination = inject(ActivatedRoute).snapshot.paramMap.get('destination')!;
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);
  private readonly sender = inject(Sender);

  /**
   * Field initializers run from top to bottom, so community and destination have to stay above
   * this line.
   */
  protected readonly place = this.community.getDestinationContent(this.destination);
  protected readonly checked = this.builder.control(false);
  protected readonly post = this.builder.control('', Validators.required);
  /**
   * Stays 0 until the user has loaded. Sending relies on the real id, both for the lookup and for
   * the saved review.
   */
  private hkId = 0;

  @Loading()
  override async ionViewWillEnter(): Promise<void> {
    // A destination without content has nothing to show, so the pro goes back to the list before
    // anything is loaded. Replacing the entry keeps Back from landing on the unknown destination
    // again.
    if (!this.place) {
      await this.navController.navigateRoot('active-in-community', undefined, { replaceUrl: true });
      return;
    }
    await this.loadScreen(
      () => this.me.load(),
      ({ user }) => (this.hkId = user.id),
    );
  }

  protected readonly confirm = () =>
    this.attempt(async () => {
      // The box is a control of its own and not covered by the validation of post, so it is tested
      // here, before the submission begins.
      if (!this.checked.value) throw new Error('Please confirm the checkbox to continue.');
      await this.submit(this.post, () => this.send());
    });

  protected openPostHere(url: string): void {
    this.browser.openUrl(url);
  }

  private async send(): Promise<void> {
    // Id, destination and text are read once, before the first await. The lookup and the request
    // therefore use the same values, even if the field is edited while sending.
    const { destination, hkId } = this;
    const text = this.post.value;
    await this.sender.sendOnce({
      name: `community-review/${destination}`,
      form: this.mark,
      content: text,
      text,
      // Gives one key for each review that matches in both destination and text. The index is
      // counted after the filter, so two matches give "0" and "1" wherever they stand in the full
      // list. The same text for another destination does not match.
      lookUp: async (text) =>
        (await this.community.completedReviews(hkId))
          .filter((review) => review.review_destination === destination && sameText(review.review_text, text))
          .map((_, index) => `${index}`),
      send: () => this.community.saveCommunityReview({ hkId, destination, text }),
    });
    // Reached just when sendOnce resolves; if it rejects, the success message is skipped.
    await this.showResult({
      header: 'Post Submitted',
      body: 'Your post has been submitted successfully and is now pending review. Thank you for your contribution!',
      buttonText: 'Ok',
      buttonRoute: 'dashboard',
    });
  }
}
