/*
 * Lists and starts quests, counts those that can be started, and fills in the texts that the
 * application holds for known quest types. The server's list comes from `getQuests`; a caller
 * passes it to `parseQuests` with the states it wants to show.
 */
import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import type { Id } from './job-records';

export type QuestStatus = 'eligible' | 'pending' | 'success' | 'failure';

export interface QuestTexts {
  title: string;
  challenge: string;
  reward: string;
}

/**
 * The texts are optional because they may come from the server, from `TEXTS`, or from neither.
 */
export interface Quest extends Partial<QuestTexts> {
  id: number;
  quest_type: string;
  status: QuestStatus;
  start_date?: string | null;
  end_date?: string | null;
}

/**
 * The key is a `quest_type`. An entry here replaces the title, challenge and reward that the quest
 * came with.
 */
const TEXTS: Record<string, QuestTexts> = {
  returned_from_decertification: {
    title: 'Redemption Quest',
    challenge: 'Complete 3 jobs in 21 days',
    reward:
      'When you were decertified you lost previously waived fees. Finish this quest to get those fees re-waived. This is great for starting again as if you were never decertified.',
  },
  complete_first_private_job: {
    title: 'Complete a Private Job',
    challenge: 'Complete a private job for one of your private Clients that you add within the next 30 days.',
    reward: 'Earn $10 credit for finishing this quest',
  },
  delegate_a_job: {
    title: 'Delegate a Job to a teammate',
    challenge:
      'Delegate a Job to a teammate. A teammate must complete a delegated job within the next 30 days.',
    reward: 'Earn $10 credit for finishing this quest',
  },
};

/** Challenges with a reward. */
@Injectable({ providedIn: 'root' })
export class Quests {
  private readonly http = inject(HttpClient);

  getQuests(): Promise<Quest[]> {
    return this.http.getList('api/v1/ruzurozoro/quests');
  }

  startQuest(questId: Id): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/quests/${questId}/start`, {});
  }

  async getAvailableQuestCount(): Promise<number> {
    // Asks for the whole list and counts in it, so a failed request rejects here instead of giving
    // 0.
    return (await this.getQuests()).filter(({ status }) => status === 'eligible').length;
  }

  /** The quests in one of the states, with their texts. */
  parseQuests(quests: Quest[], ...statuses: QuestStatus[]): Quest[] {
    // The array is new but the quests in it are the caller's own objects, changed in place. For a
    // type without texts `Object.assign` gets undefined and copies nothing.
    return quests
      .filter(({ status }) => statuses.includes(status))
      .map((quest) => Object.assign(quest, this.questInfo(quest.quest_type)));
  }

  questInfo(questType: string): QuestTexts | undefined {
    return TEXTS[questType];
  }
}
