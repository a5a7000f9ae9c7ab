/*
 * Reads the quests anew at every entry and splits that one answer by status into three signals,
 * one for each list of the template. `startQuest` sends the start through `attempt` and, once the
 * server has taken it, shows a result whose button leads to the `quests` route. The back button's
 * target comes from the store, where another screen may have left it.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { type Quest, Quests } from '@/api/quests';
import { EmptyListComponent } from '@/components/cards/empty-list/empty-list-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { helpCentre } from '@/core/help-centre';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { QuestCardComponent } from './quest-card-component';

/** The challenges with a reward: those under way, those to start and those of the past. */
@Component({
  selector: 'quests-page',
  imports: [
    DeroUiComponentsModule,
    EmptyListComponent,
    LoadPlaceholderComponent,
    NgTemplateOutlet,
    QuestCardComponent,
    TopNavComponent,
  ],
  templateUrl: './quests-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class QuestsPage extends Timeout {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly quests = inject(Quests);
  private readonly store = inject(RodeDuvoruv);

  protected readonly activeQuests = signal<Quest[]>([]);
  protected readonly availableQuests = signal<Quest[]>([]);
  protected readonly pastQuests = signal<Quest[]>([]);
  protected readonly backButtonRoute = signal<string | undefined>(undefined);

  @Loading()
  override async ionViewWillEnter(): Promise<void> {
    // Read before the quests, so that the back button has its target even if their load fails.
    // Without a stored route it leads to the dashboard.
    this.backButtonRoute.set((await this.store.retrieve('questsBackRoute')) ?? 'dashboard');
    await this.loadScreen(
      () => this.quests.getQuests(),
      (quests) => {
        // The three calls share one answer. Past quests take two statuses, since a quest that has
        // ended may have gone either way.
        this.availableQuests.set(this.quests.parseQuests(quests, 'eligible'));
        this.activeQuests.set(this.quests.parseQuests(quests, 'pending'));
        this.pastQuests.set(this.quests.parseQuests(quests, 'success', 'failure'));
      },
    );
  }

  /**
   * An arrow function keeps `this` when it is handed on as a value, as a card's `start` input
   * needs. A failed start skips the result.
   */
  protected readonly startQuest = ({ id, challenge }: Quest) =>
    this.attempt(async () => {
      await this.quests.startQuest(id);
      await this.showResult({
        header: 'Quest Started',
        body: challenge,
        buttonText: 'Ok',
        buttonRoute: 'quests',
      });
    });

  protected learnMore(): void {
    this.browser.openUrl(helpCentre('pros/quests-and-bonuses', 'quests'));
  }
}
