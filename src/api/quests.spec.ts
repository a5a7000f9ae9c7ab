/*
 * Checks how quests are filtered by state and given their texts, without a server.
 */
import { TestBed } from '@angular/core/testing';
import { HttpClient } from '@/core/gateway/http-client';
import { Quests, type Quest } from './quests';

describe('Quests', () => {
  it('gives the quests of the asked states their texts', () => {
    // An empty object is enough as the client, since `parseQuests` sends no request.
    TestBed.configureTestingModule({ providers: [{ provide: HttpClient, useValue: {} }] });
    const quests: Quest[] = [
      { id: 1, quest_type: 'delegate_a_job', status: 'failure' },
      { id: 2, quest_type: 'delegate_a_job', status: 'pending' },
      { id: 3, quest_type: 'spring_cleaning', status: 'success', title: 'Spring' },
    ];
    const past = TestBed.inject(Quests).parseQuests(quests, 'success', 'failure');
    // Quest 2 is dropped as pending; quest 3 has a type without texts and keeps its own title.
    expect(past.map(({ id, title }) => [id, title])).toEqual([
      [1, 'Delegate a Job to a teammate'],
      [3, 'Spring'],
    ]);
  });
});
