/*
 * Turns the step states of a certification record into the rows of a checklist. Both exported
 * builders start from the same four common steps, copy their fixed texts and add a state and an
 * arrow flag computed from the record. The list for existing clients knows just done and open,
 * while the list for new clients also shows pending steps and appends its own rows. Its background
 * check comes last because it depends on how many of the rows before it are complete. The
 * functions keep no state, so a changed record needs a new call.
 */
import type { CertificationRecord, CertificationStep } from '@/core/session/certification';

/** One row of a checklist. */
export interface ChecklistCard<Page extends string = string> {
  header: string;
  body: string;
  /**
   * Doubles as the tracking key when the rows are rendered, so it has to be unique within one
   * list.
   */
  linkPage: Page;
  state: 'complete' | 'pending' | 'open';
  /** The row ignores taps. */
  hideArrow: boolean;
  /** An alert above the row. */
  notice?: string;
}

export type StepPage =
  | 'account-info'
  | 'validate-email'
  | 'validate-phone'
  | 'profile/travel-time'
  | 'make-bookable'
  | 'learn-clients-from-dero'
  | 'review-terms'
  | 'equipment'
  | 'background-check';

type Steps = CertificationRecord['steps'];
/**
 * The two computed fields of a row, kept together so that they can be spread over the fixed texts
 * in one go.
 */
type Look = Pick<ChecklistCard, 'state' | 'hideArrow'>;

export const US_DOCUMENT_NOTICE = 'For users in the US, a US identification document is required.';

/** The steps that both kinds of clients need. */
const COMMON_STEPS: { step: CertificationStep; header: string; body: string; linkPage: StepPage }[] = [
  {
    step: 'profile',
    header: 'Add Account Info',
    body: 'So Clients know who you are.',
    linkPage: 'account-info',
  },
  {
    step: 'email_validation',
    header: 'Confirm Email',
    body: 'To ensure your email is correct.',
    linkPage: 'validate-email',
  },
  {
    step: 'phone_verification',
    header: 'Confirm Phone',
    body: 'For Client communication and notifications.',
    linkPage: 'validate-phone',
  },
  {
    step: 'max_drive_time',
    header: 'Set Max Drive Time',
    body: 'So Clients know what your work area is.',
    linkPage: 'profile/travel-time',
  },
];

/**
 * Keyed by the step's state. A state without an entry, such as 'complete', gives undefined, and
 * the row falls back to its standard text.
 */
const EQUIPMENT_TEXTS: Partial<Record<string, string>> = {
  pending: 'Our team is reviewing your equipment and will reply ASAP.',
  rejected:
    'Based on what you submitted, we were not able to verify that your equipment met the minimums for certification.  Please re-submit your equipment.',
};

const BACKGROUND_CHECK_TEXTS: Partial<Record<string, string>> = {
  complete: 'Check waived due to your positive online presence.',
  pending:
    'We sent an email to your email on file.  This has a link to complete your background check.  Check your email and complete the check to proceed. Please allow 24 hours for the email to arrive.',
};

/** The look of a row that is either done or open. */
export const doneOrOpen = (done: boolean): Look => ({ state: done ? 'complete' : 'open', hideArrow: done });

/**
 * Pending rows keep their state and ignore taps. Any other unfinished state becomes open, so
 * 'rejected' gives { state: 'open', hideArrow: false } and the pro can tap the row to submit
 * again.
 */
const lookOf = (state: string): Look =>
  state === 'pending' ? { state, hideArrow: true } : doneOrOpen(state === 'complete');

/**
 * Pending rows do not count. The result feeds both the displayed total and the condition that
 * unlocks the background check.
 */
export const countCompleted = (cards: ChecklistCard[]): number =>
  cards.filter(({ state }) => state === 'complete').length;

export function existingClientsCards(steps: Steps): ChecklistCard<StepPage>[] {
  // Taking step out of the object keeps it from reaching the row. A pending step counts as open
  // here: with phone_verification at 'pending' the row can still be tapped, whereas
  // newClientsCards would show it as pending and ignore taps.
  return COMMON_STEPS.map(({ step, ...card }) => ({ ...card, ...doneOrOpen(steps[step] === 'complete') }));
}

export function newClientsCards(
  steps: Steps,
  identityVerified: boolean,
): ChecklistCard<StepPage | 'identity-verification'>[] {
  // Nine rows: the four common ones and five more. In the walkthrough row the explicit hideArrow
  // has to follow the spread of lookOf, or the spread would overwrite it and a complete
  // walkthrough could no longer be opened.
  const cards: ChecklistCard<StepPage | 'identity-verification'>[] = [
    ...COMMON_STEPS.map(({ step, ...card }) => ({ ...card, ...lookOf(steps[step]) })),
    {
      header: 'Make Yourself Bookable',
      body: 'So Clients can book you instantly.',
      linkPage: 'make-bookable',
      ...lookOf(steps.bookable_times),
    },
    {
      header: 'Learn About Clients from Dero',
      body: 'Learn about how Clients can find and book you via your listing on Dero.',
      linkPage: 'learn-clients-from-dero',
      ...lookOf(steps.walkthrough),
      // It can be read again.
      hideArrow: steps.walkthrough === 'pending',
    },
    {
      header: 'Review & Confirm Terms',
      body: 'Re-review the terms again to be sure you agree and understand.',
      linkPage: 'review-terms',
      ...lookOf(steps.review_terms),
    },
    {
      header: 'Certify Equipment',
      body:
        EQUIPMENT_TEXTS[steps.equipment_verification] ??
        'Confirm you have equipment so you can get Clients from Dero.',
      linkPage: 'equipment',
      ...lookOf(steps.equipment_verification),
    },
    {
      header: 'Identity Verification',
      body: 'Do a 1 minute verification using your camera and a photo ID.',
      linkPage: 'identity-verification',
      notice: US_DOCUMENT_NOTICE,
      ...doneOrOpen(identityVerified),
    },
  ];
  // The background check is not yet in cards, so it never waits for itself. Nine complete rows out
  // of nine unlock it; eight complete and one pending do not.
  return [...cards, backgroundCheckCard(steps.background_check, countCompleted(cards) === cards.length)];
}

/** A pending check stays open: its screen sends the e-mail again. */
function backgroundCheckCard(state: string, readyForBackgroundCheck: boolean): ChecklistCard<StepPage> {
  // A text for the state wins over the readiness texts, so a pending check keeps its e-mail hint
  // even if another step is unfinished. The arrow then follows readiness: pending with all nine
  // rows done can be tapped, pending with eight done cannot.
  return {
    header: 'Free Background Check',
    body:
      BACKGROUND_CHECK_TEXTS[state] ??
      (readyForBackgroundCheck
        ? 'You’re ready for a background check!'
        : 'Please complete all other steps before getting background check.'),
    linkPage: 'background-check',
    state: state === 'complete' ? state : 'open',
    hideArrow: !readyForBackgroundCheck || state === 'complete',
  };
}
