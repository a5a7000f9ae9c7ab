/*
 * Supplies the reviews, quests, updates and payment options shown around the jobs. Three small
 * builders fill in the fields that follow from an id or a type, and the returned lists hold the
 * rest. Several updates describe things seeded elsewhere and link to them by id, so both sides
 * have to change together.
 */
import type { Quest } from '@/api/quests';
import type { Review } from '@/api/reviews';
import type { DashboardUpdate } from '@/api/updates';
import { at, day } from '../clock';
import type { Data } from '../data';

/** What the dashboard and its neighbours show beside the jobs. */
export function news(): Pick<Data, 'reviews' | 'quests' | 'updates' | 'paymentOptions'> {
  // Visibility hangs on the id: review 3 is the hidden one, and renumbering the list would hide
  // another or none.
  const review = (id: number, client_name: string, date: string, review_content: string): Review => ({
    id,
    client_name,
    review_date: date,
    review_content,
    visible_on_web: id !== 3,
  });
  // `more` carries the dates. Quest 1 is merely 'eligible' and has none, so readers must cope with
  // missing dates.
  const quest = (
    id: number,
    quest_type: string,
    status: Quest['status'],
    more: Partial<Quest> = {},
  ): Quest => ({
    id,
    quest_type,
    status,
    ...more,
  });
  // Derives the action from the type: the payout message can be dismissed, and the others link to
  // a page. `data` falls back to an empty object, so it is present on updates without a target
  // too.
  const update = (
    id: number,
    type: string,
    title: string,
    text: string,
    data: DashboardUpdate['data'] = {},
  ): DashboardUpdate => ({
    id,
    type,
    title,
    text,
    action_type: type === 'transfer_was_sent_to_hk' ? 'dismissable' : 'link_to_page',
    data,
  });
  // The dispute update shares concierge item 1 with job 102. Update 5 repeats delegation 4 of job
  // 127, six days ahead at 09:00; its start time and its 2.5 hours are fixed text, so moving that
  // job means editing them here. The quest dates fit the states: the pending one runs from ten
  // days ago to 20 days ahead, while the finished ones ended in the past.
  return {
    reviews: [
      review(1, 'Dana W.', day(-1), 'Spotless as always. The kitchen shines and the cat likes her too.'),
      review(2, 'Harbor Stays', day(-9), 'Our guests arrived an hour early and everything was ready.'),
      review(3, 'Samuel O.', day(-30), 'Good work, came a little late.'),
    ],
    quests: [
      quest(1, 'delegate_a_job', 'eligible'),
      quest(2, 'complete_first_private_job', 'pending', { start_date: day(-10), end_date: day(20) }),
      quest(3, 'returned_from_decertification', 'success', { start_date: day(-90), end_date: day(-69) }),
      quest(4, 'delegate_a_job', 'failure', { start_date: day(-200), end_date: day(-170) }),
    ],
    updates: [
      update(1, 'hk_received_positive_feedback', 'New Review', 'Dana W. gave you 5 stars.'),
      update(2, 'disputed_initiated', 'Job Disputed', 'Samuel O. disputed a job. Please answer soon.', {
        concierge_item_id: 1,
      }),
      update(
        3,
        'proposal_was_accepted_by_the_customer',
        'Proposal Accepted',
        'Rosa J. accepted your proposal.',
        {
          proposal_id: 2,
        },
      ),
      update(5, 'job_delegation_requested', 'Job Offered', 'Camila would like you to take a job.', {
        job_delegation_request: { id: 4, delegator_name: 'Camila Torres' },
        job: {
          friendly_date: at(day(6), '09:00').format('dddd M/D'),
          friendly_start_time: '9:00am',
          duration_in_hours: 2.5,
        },
      }),
      update(4, 'transfer_was_sent_to_hk', 'Payout Sent', '$212 is on its way to your bank.'),
    ],
    paymentOptions: [
      {
        id: 1,
        team_payment_option_type: { id: 1, name: 'Card' },
        is_preferred: true,
        state: 'active',
      },
      {
        id: 2,
        team_payment_option_type: { id: 4, name: 'Bank Transfer' },
        third_party_account_name: 'Moreau Cleaning',
        notes: 'Please name the day of the job.',
        is_preferred: false,
        state: 'active',
      },
    ],
  };
}
