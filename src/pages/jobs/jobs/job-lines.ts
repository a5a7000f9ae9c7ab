/*
 * Builds the short lines that describe a job in a list. `jobLines` puts them in order and leaves
 * the choice of the second line to `disputeLine` or `marketplaceText`, which both use `resultText`
 * for finished work. Pay is added in `withPay`, the one place here that hides it from a delegatee.
 */
import type { TimelineCard } from '@/api/cleanings';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { performanceText } from '@/pipes/performance-text-pipe';
import { privateStatus } from '@/pipes/private-status-pipe';
import { clientName, isDelegatee, serviceName } from '@/utils/job-texts';

export interface JobLine {
  text: string;
  /** Names and addresses stay as they are in every language. */
  verbatim?: boolean;
  red?: true;
  /** The client spends a lot. */
  premium?: boolean;
}

/** What a day's list says of a job: whom it is for, then what it is or how it ended. */
export function jobLines(card: TimelineCard): JobLine[] {
  const { card_type, customer, job } = card;
  const isPrivate = job.type === 'custom';
  // The order here is the order on the screen. A dispute replaces the usual second line even if it
  // yields no text itself.
  const lines: (JobLine | false | undefined)[] = [
    card_type === 'booking_protection_cleaning'
      ? { text: 'Booking Protection Pending' }
      : { text: clientName(customer), verbatim: true, premium: customer?.is_premium },
    card.dispute ? disputeLine(card) : !isPrivate && { text: marketplaceText(card) },
    isPrivate && { text: addressText(card), verbatim: true },
    isPrivate && { text: privateStatus(job.private_status) },
  ];
  // Drops the skipped lines and those with empty text, such as the address of a private job that
  // has none.
  return lines.filter((line) => !!line && !!line.text) as JobLine[];
}

function disputeLine(card: TimelineCard): JobLine | undefined {
  switch (card.dispute?.status) {
    case 'action_needed':
      return { text: 'Action Needed', red: true };
    case 'under_review':
      // Without a contest the line is left out altogether, and the usual result doesn't return in
      // its place.
      return card.dispute.ruzurozoro_contest ? { text: 'Under Review', red: true } : undefined;
    case 'resolved':
      return { text: resultText(card) };
    default:
      return undefined;
  }
}

function marketplaceText(card: TimelineCard): string {
  switch (card.card_type) {
    case 'past_cleaning':
      return resultText(card);
    case 'booking_protection_cleaning':
      // The first line already says it all, and the empty text is filtered out in `jobLines`.
      return '';
    default:
      return withPay(serviceName(card), card);
  }
}

export const resultText = (card: TimelineCard) =>
  withPay(performanceText(card.ruzurozoro_job?.performance), card);

/**
 * "Cleaning" with a price of 9600 becomes "Cleaning: $96", and for a delegatee just "Cleaning". An
 * empty text leaves the price without a colon.
 */
export const withPay = (text: string, card: TimelineCard) =>
  [text, !isDelegatee(card) && tcurrency(card.payment_price)].filter(Boolean).join(': ');

/**
 * A named address shows its name alone. Otherwise the parts that exist are joined, so a missing
 * second part leaves no trailing blank, and no address gives an empty text.
 */
const addressText = ({ address }: TimelineCard) =>
  address?.address_name || [address?.address1, address?.address2].filter(Boolean).join(' ');
