import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { Quest } from '@/api/quests';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** A quest with what its state calls for: the way to start it, or when it ran and how it ended. */
@Component({
  selector: 'quest-card',
  imports: [DeroDatePipe, DeroUiComponentsModule],
  templateUrl: './quest-card-component.html',
  styles: `
    .fact {
      display: flex;

      dero-icon {
        flex: none;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class QuestCardComponent {
  readonly quest = input.required<Quest>();
  /** Starts a quest that hasn't begun. */
  readonly start = input<(quest: Quest) => Promise<void>>();

  protected readonly isPast = computed(() => ['success', 'failure'].includes(this.quest().status));

  protected readonly startThis = () => this.start()?.(this.quest());
}
