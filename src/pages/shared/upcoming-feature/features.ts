/*
 * Holds the title, body and picture of each feature that a pro can wish for. The upcoming-feature
 * page picks an entry by the key that came with the navigation, and sends that same key to the
 * server with the wish. Renaming a key therefore affects the callers that navigate with it, the
 * lookup and the request alike. The record's type includes undefined, so code that reads an entry
 * has to allow for a key that isn't listed.
 */
import { type Markup, markup } from '@/utils/markup';

/**
 * All three members are required, so an entry that lacks one doesn't compile.
 */
export interface Feature {
  title: string;
  /**
   * The bodies with line breaks are built with the markup tag, because they contain br elements;
   * the others are plain strings. Follow the same split for a new entry.
   */
  body: string | Markup;
  /**
   * A name and not a path. Entries may share one, as the four with credit-card do.
   */
  picture: string;
}

/**
 * Shared by the email and postcard entries, each of which puts its own opening sentence before it.
 * It has to stand above FEATURES, whose templates read it while the module is being evaluated. It
 * is built with the tag too, so those templates receive the tag's result and not a plain string.
 */
const TEMPLATES_AND_CLIENTS = markup`Pick from one of several templates including: Thank you, Christmas, Discounts, & more.<br><br>Easily send to Clients on your existing Client list, past Clients, or Clients who have not booked yet.`;

/** What the application can't do yet, by the keys under which the server counts the wishes. */
export const FEATURES: Record<string, Feature | undefined> = {
  pro_cancellation_fees: {
    title: 'After Cutoff Cancellation Fees',
    body: 'Charge your clients a fee for canceling jobs after 7:50pm the day prior.',
    picture: 'credit-card',
  },
  private_client_payments: {
    title: 'Client Payment Settings',
    body: "Use DERO to invoice & collect credit or debit card payments for private jobs.  It's fast & easy to set up.",
    picture: 'credit-card',
  },
  email_marketing: {
    title: 'Email Marketing',
    body: markup`Send amazing marketing emails to your Clients! ${TEMPLATES_AND_CLIENTS}`,
    picture: 'email',
  },
  postcard_marketing: {
    title: 'Postcard Marketing',
    body: markup`Send beautiful marketing postcards to your Clients in the mail! ${TEMPLATES_AND_CLIENTS}`,
    picture: 'postcard',
  },
  local_marketing: {
    title: 'Local Service Ads',
    body: markup`Be booked from the top of Google!<br><br>You can easily create Google Ads in DERO. These sync with your Google account & Clients can instantly book your services directly from the search results on your calendar. Paying only for results is the way to go.`,
    picture: 'megaphone',
  },
  equipment: {
    title: 'Equipment Tracking',
    body: 'Save $ by using DERO to automatically track the equipment you use.  DERO provides a monthy & yearly summary for you to use when paying taxes.',
    picture: 'repair-tools',
  },
  tax_center: {
    title: 'Tax Center',
    body: markup`DERO helps track write offs to help you save!<br><br>Easily track your income, mileage, equipment, utility expenses & more through DERO.`,
    picture: 'accounting',
  },
  accounting: {
    title: 'Accounting',
    body: 'Easily stay on top of your business accounting through DERO.  Get started & take the hassle out of staying organized!',
    picture: 'accounting',
  },
  team_payments: {
    title: 'Team Payments',
    body: "Use DERO to pay your team members for the jobs you allocate to them.  It's fast & easy to set up.",
    picture: 'credit-card',
  },
  add_past_jobs: {
    title: 'Add Past Jobs',
    body: 'You cannot add a job for a past date at this time.  Request this feature for more control over private jobs. ',
    picture: 'pro',
  },
  create_to_dos_list: {
    title: 'Add To Dos',
    body: 'Add & manage To Dos lists for your private Clients.  Delight them with your attention to detail & send post job email summaries of what was done.',
    picture: 'pro',
  },
  other_services: {
    title: 'New Service Types',
    body: "Please let us know what service types your business offers that you didn't see in the DERO app.",
    picture: 'briefcase',
  },
  deposit_future_job: {
    title: 'Collect Deposit',
    body: 'You cannot deposit for a future job at this time.  Request this feature for more control over private payments.',
    picture: 'credit-card',
  },
};
