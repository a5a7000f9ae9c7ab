/*
 * Checks how certification steps turn into checklist cards, for new and for existing clients. Each
 * case starts from steps that are all complete and overrides the few it is about, so an
 * expectation depends on those alone.
 */
import { describe, expect, it } from 'vitest';
import type { CertificationRecord } from '@/core/session/certification';
import { countCompleted, existingClientsCards, newClientsCards } from './checklist-cards';

type Steps = CertificationRecord['steps'];

/** Every step is complete unless it is named. */
const stepsWith = (states: Partial<Steps>) =>
  new Proxy(states, { get: (_, step) => states[step as keyof Steps] ?? 'complete' }) as Steps;

describe('the checklists', () => {
  // Each row gives the overridden steps, the card's page, its state, whether the arrow is hidden,
  // and a part of its text. The two rows with a pending background check differ in the profile
  // alone: an unfinished profile hides the arrow.
  it.each<[Partial<Steps>, string, string, boolean, string]>([
    [{ profile: '' }, 'account-info', 'open', false, 'So Clients know'],
    [{ email_validation: 'pending' }, 'validate-email', 'pending', true, 'To ensure'],
    [{}, 'learn-clients-from-dero', 'complete', false, 'Learn about'],
    [{ equipment_verification: 'pending' }, 'equipment', 'pending', true, 'is reviewing'],
    [{ equipment_verification: 'rejected' }, 'equipment', 'open', false, 're-submit'],
    [{ background_check: '', review_terms: '' }, 'background-check', 'open', true, 'all other steps'],
    [{ background_check: '', go_live: '' }, 'background-check', 'open', false, 'You’re ready'],
    [{ background_check: 'pending' }, 'background-check', 'open', false, 'We sent an email'],
    [{ background_check: 'pending', profile: '' }, 'background-check', 'open', true, 'We sent an email'],
    [{}, 'background-check', 'complete', true, 'waived'],
  ])('with %o show %s as %s', (states, page, state, hideArrow, text) => {
    // If no card links to the page, the result is undefined and the match below fails.
    const card = newClientsCards(stepsWith(states), true).find(({ linkPage }) => linkPage === page);
    expect(card).toMatchObject({ state, hideArrow, body: expect.stringContaining(text) });
  });

  it('keep the background check closed until the identity is verified', () => {
    const cards = newClientsCards(stepsWith({ background_check: '' }), false);
    // Reads the card by position, so adding or moving cards before the tenth affects this test.
    expect([countCompleted(cards), cards[9].hideArrow]).toEqual([8, true]);
  });

  it('let a pro with existing clients open a pending step', () => {
    // The same pending e-mail step is "pending" with a hidden arrow in the new clients' list
    // above.
    const [, email] = existingClientsCards(stepsWith({ email_validation: 'pending' }));
    expect(email).toMatchObject({ state: 'open', hideArrow: false });
  });
});
