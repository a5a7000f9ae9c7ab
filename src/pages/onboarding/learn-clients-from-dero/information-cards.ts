import { CANCELLATION_FEES } from '@/utils/cancellation-fees';

/** What a pro learns about clients from the marketplace. */
export const INFORMATION_CARDS = [
  {
    icon: 'people',
    header: 'What are Clients from Dero?',
    body: 'When you turn on Clients from Dero, people who search Dero for a Pro can book you. It is a great way to earn more.',
  },
  {
    icon: 'cash',
    header: 'Earn $1,000+ More Per Week',
    body: 'Top performers in good regions have earned over $1,000 a week.',
  },
  {
    icon: 'settings',
    header: 'Control Your Settings',
    body: 'You control your schedule, driving distance and pay rate. Clients book on your available schedule or send you requests.',
  },
  {
    icon: 'bar-chart',
    header: 'Win Clients With Quality & Rates',
    body: 'You win Clients on your Quality Score times your rate, not on price alone.',
  },
  {
    icon: 'repeat',
    header: 'Earn More With Repeat Clients',
    body: 'Keeping your Clients booking you again matters even more than reviews.',
  },
  {
    icon: 'briefcase',
    header: 'Set Your Rates',
    body: 'You set your rates, and can change them anytime. Here are median payments and fees for pros/clients near you:',
    hasRates: true,
  },
  {
    icon: 'calendar',
    header: 'Clients from Dero Are Easy',
    body: 'They follow your existing settings and schedule. Your schedule syncs, so they can’t book over your Private Clients: a booked Private Client blocks that time.',
  },
  {
    icon: 'help-circle',
    header: 'We Are Here To Help',
    body: 'If you have any questions, ask us in the Concierge section.',
  },
];

export const CLIENT_FEES = [
  '$5  - Didn’t Start Correct Time',
  '50% of job cost - Did not clean Client’s full time',
  ...CANCELLATION_FEES,
];
