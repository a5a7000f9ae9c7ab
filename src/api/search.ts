/*
 * Supplies the two sources of the search screen: clients and help articles, which come from the
 * server, and the application's own screens, which come from a fixed table. The code here does no
 * matching; it hands over both sets and leaves the comparison with the typed word to the caller.
 * The table needs no request, so the screens can be listed even when the server can't be reached.
 */
import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import type { PrivateCustomer } from './private-client';

/**
 * Either list may be null or left out, so a reader needs a fallback for both.
 */
export interface SearchableResources {
  private_clients?: Pick<PrivateCustomer, 'id' | 'first_name' | 'last_name'>[] | null;
  help_center_articles?: { title: string; url: string }[] | null;
}

/** A screen that a search word leads to. */
export interface AppSection {
  /**
   * Not unique: "Jobs" stands once for the `jobs` route and once for `add`. A list keyed by this
   * word alone would mix up the two.
   */
  searchTerm: string;
  /**
   * May differ from the word searched, so that a synonym shows the name of the screen: "Calendar"
   * gives "Schedule".
   */
  displayTerm: string;
  /**
   * Written without a leading slash, and shared by several entries: "Stars", "Ratings" and
   * "Reviews" all open `reviews`.
   */
  path: string;
}

/** The word searched, the text of the result, and the route that it opens. */
const SECTIONS = [
  ['Add', 'Add Job Opportunities', 'add'],
  ['Active in Community', 'Active in Community', 'active-in-community'],
  ['Add Private Client', 'Add Private Client', 'add-private-client'],
  ['Add Private Job', 'Add Private Job', 'add-private-job'],
  ['Booking Restrictions', 'Booking Restrictions', 'booking-restrictions'],
  ['Booking Protection', 'Booking Protection', 'clients-from-dero-fees-and-booking-protection'],
  ['Fees', 'Fees', 'clients-from-dero-fees-and-booking-protection'],
  ['Services', 'Services', 'services'],
  ['Clients', 'Clients', 'clients'],
  ['Client Payment Settings', 'Client Payment Settings', 'client-payment-settings'],
  ['Clients from DERO Settings', 'Clients from DERO Settings', 'clients-from-dero-settings'],
  ['Contact Support', 'Contact Support', 'contact-support'],
  ['Forgot Password', 'Forgot Password', 'forgot-password'],
  ['Feedback', 'Feedback', 'feedback'],
  ['Jobs', 'Jobs', 'jobs'],
  ['Schedule', 'Schedule', 'bookable-hours'],
  ['More', 'More', 'more'],
  ['Past Payments', 'Past Payments', 'payouts'],
  ['Pause Schedule', 'Pause Schedule', 'pause-schedule'],
  ['Payment Settings', 'Client Payment Settings ', 'client-payment-settings'],
  ['Payout Settings', 'Payout Settings ', 'payout-settings'],
  ['Pending Payment', 'Pending Payment', 'payouts'],
  ['Private Services', 'Private Services', 'services'],
  ['Change Address', 'Change Address', 'profile/address'],
  ['Contact Info', 'Contact Info', 'profile/contact'],
  ['Change Email', 'Change Email', 'profile/email'],
  ['Locations I Serve', 'Locations I Serve', 'profile/location'],
  ['Change Phone Number', 'Change Phone Number', 'profile/phone'],
  ['Change Max Drive Time', 'Change Max Drive Time', 'profile/travel-time'],
  ['Reviews', 'Reviews', 'reviews'],
  ['Private Services', 'Private Services', 'services'],
  ['Teams', 'Teams', 'team'],
  ['Waive Fees', 'Waive Fees', 'waive-fee'],
  ['My Website', 'My Website', 'website'],
  ['Opportunities', 'Add Job Opportunities', 'add'],
  ['Opportunity', 'Add Job Opportunities', 'add'],
  ['Cleanings', 'Add Job Opportunities', 'add'],
  ['Jobs', 'Add Job Opportunities', 'add'],
  ['Calendar', 'Schedule', 'bookable-hours'],
  ['Direct Deposit', 'Payment Settings ', 'payout-settings'],
  ['Bank', 'Payment Settings ', 'payout-settings'],
  ['Routing', 'Payment Settings ', 'payout-settings'],
  ['Drive Time', 'Locations I Serve', 'profile/location'],
  ['Driving', 'Locations I Serve', 'profile/location'],
  ['Distance', 'Locations I Serve', 'profile/location'],
  ['Address', 'Locations I Serve', 'profile/location'],
  ['Profile', 'Contact Info', 'profile/contact'],
  ['Account', 'Contact Info', 'profile/contact'],
  ['Ratings', 'Reviews', 'reviews'],
  ['Stars', 'Reviews', 'reviews'],
  ['Help', 'Contact Support', 'contact-support'],
  ['Email', 'Contact Support', 'contact-support'],
  ['Phone', 'Contact Support', 'contact-support'],
  ['Concierge', 'Contact Support', 'contact-support'],
];

/** What the search screen searches. */
@Injectable({ providedIn: 'root' })
export class Search {
  private readonly http = inject(HttpClient);

  searchableResources(): Promise<SearchableResources> {
    return this.http.get('api/v1/ruzurozoro/searchable-resources');
  }

  appSections(): AppSection[] {
    // The rows are read by position and all three parts are strings, so the compiler won't notice
    // two that are swapped in a new row. The row for "Bank" becomes an object whose `path` is
    // `payout-settings`. Each call builds new objects, so a caller that changes them leaves the
    // table as it was.
    return SECTIONS.map(([searchTerm, displayTerm, path]) => ({ searchTerm, displayTerm, path }));
  }
}
