/*
 * Lists the reviews of the pro's main team and saves each change of a review's visibility on the
 * website. A change shows in the list at once and then waits in a queue for its turn with the
 * server. `saving` remembers for each review what the server confirmed last, so that a failed
 * change can be taken back. The team's id must be loaded first, since the changes are sent with
 * it.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { type Review, Reviews } from '@/api/reviews';
import { EmptyListComponent } from '@/components/cards/empty-list/empty-list-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { actionFailureText } from '@/core/gateway/failure';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { Me } from '@/core/session/me';
import { DeroAbbreviateLastName } from '@/pipes/dero-abbreviate-last-name';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { Queue } from '@/utils/queue';

/** What clients wrote about the pro's team, and which of it the pro's website shows. */
@Component({
  selector: 'reviews',
  imports: [
    DeroAbbreviateLastName,
    DeroDatePipe,
    DeroUiComponentsModule,
    EmptyListComponent,
    LoadPlaceholderComponent,
    TopNavComponent,
  ],
  templateUrl: './reviews-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ReviewsPage extends Timeout {
  private readonly me = inject(Me);
  private readonly reviews = inject(Reviews);

  protected readonly reviewsData = signal<Review[]>([]);
  protected readonly savingText = signal('All Changes Saved.');
  /**
   * Stays 0 until `ionViewWillEnter` has read the profile; `changeVisibility` sends it along.
   */
  private teamId = 0;
  /** By review: how many changes are unanswered, and the visibility that the server confirmed last. */
  private readonly saving = new Map<number, { count: number; confirmed: boolean }>();
  /** In turn, so that the server ends with the last one. */
  private readonly changes = new Queue();

  protected readonly boxes = [{ viewValue: 'Show on my Website', value: true }];

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      async () => {
        this.teamId = (await this.me.fetchWithoutCache()).main_team.id;
        return this.reviews.getReviews(this.teamId);
      },
      (reviews) => this.reviewsData.set(reviews),
    );
  }

  protected async changeVisibility(id: number, visible: boolean): Promise<void> {
    // With no change open, the box stood at the opposite of the new value, so that counts as
    // confirmed. Further changes share the entry: on, then off gives a count of 2 with `confirmed`
    // false. If "on" succeeds and "off" fails, the box goes back to on.
    const saving = this.saving.get(id) ?? { confirmed: !visible, count: 0 };
    this.saving.set(id, saving);
    saving.count++;
    this.show(id, visible);
    this.savingText.set('Saving Changes...');
    this.errorMessage.set('');
    try {
      await this.changes.add(() => this.reviews.changeReviewVisibility(this.teamId, id, visible));
      saving.confirmed = visible;
      // This change is still counted here, so 1 means that no later one for the review is waiting.
      if (saving.count === 1) this.savingText.set('All Changes Saved.');
    } catch (failure) {
      // The change behind this one decides what the box shows.
      if (saving.count > 1) return;
      this.show(id, saving.confirmed);
      this.errorMessage.set(actionFailureText(failure));
      this.savingText.set('');
    } finally {
      // Runs after the early return too. A review without open changes loses its entry, and the
      // next change starts from what the box shows then.
      if (--saving.count === 0) this.saving.delete(id);
    }
  }

  private show(id: number, visible_on_web: boolean): void {
    this.reviewsData.update((reviews) =>
      reviews.map((review) => (review.id === id ? { ...review, visible_on_web } : review)),
    );
  }
}
