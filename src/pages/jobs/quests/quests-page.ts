import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { type Quest, Quests } from '@/api/quests';
import { LoadPlaceholderComponent } from '@/components/load-placeholder/load-placeholder-component';
import { TopNavComponent } from '@/components/top-nav/top-nav-component';
import { failureText } from '@/core/gateway/failure';
import { helpCentre } from '@/core/help-centre';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { Dialogs } from '@/core/navigation/dialogs';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { QuestCardComponent } from './quest-card-component';

/** The challenges with a reward: those under way, those to start and those of the past. */
@Component({
  selector: 'quests-page',
  imports: [
    DeroUiComponentsModule,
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
  private readonly dialogs = inject(Dialogs);
  private readonly quests = inject(Quests);
  private readonly store = inject(RodeDuvoruv);

  protected readonly activeQuests = signal<Quest[]>([]);
  protected readonly availableQuests = signal<Quest[]>([]);
  protected readonly pastQuests = signal<Quest[]>([]);
  protected readonly backButtonRoute = signal<string | undefined>(undefined);

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    this.loaded = false;
    return this.loadScreen(async () => {
      const quests = await this.quests.getQuests();
      this.backButtonRoute.set((await this.store.retrieve('questsBackRoute')) ?? 'dashboard');
      this.availableQuests.set(this.quests.parseQuests(quests, 'eligible'));
      this.activeQuests.set(this.quests.parseQuests(quests, 'pending'));
      this.pastQuests.set(this.quests.parseQuests(quests, 'success', 'failure'));
    });
  }

  protected readonly startQuest = async ({ id, challenge }: Quest): Promise<void> => {
    try {
      await this.quests.startQuest(id);
      await this.dialogs.showResult({
        header: 'Quest Started',
        body: challenge,
        buttonText: 'Ok',
        buttonRoute: 'quests',
      });
    } catch (failure) {
      this.errorMessage.set(failureText(failure) || 'Something went wrong.');
    }
  };

  protected learnMore(): void {
    this.browser.openUrl(helpCentre('pros/quests-and-bonuses', 'quests'));
  }
}
