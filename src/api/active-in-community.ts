/*
 * Knows the places for public reviews and exchanges the recorded ones with the server. The
 * `destination` strings tie it together: they mark a place, go to the server with a saved review,
 * and come back as `review_destination`. `publicPlaces` builds its list anew on each call, since
 * it depends on the device, and `getDestinationContent` searches that same list. The class itself
 * keeps no reviews, so callers pass the loaded ones to `extractDestinationsComplete`.
 */
import { inject, Injectable } from '@angular/core';
import { AppConfig } from '@/core/app-config';
import { DeviceInfoProvider } from '@/core/gateway/device-info-provider';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';

/** A place where a pro may post a public review. */
export interface PublicPlace {
  title: string;
  description: string;
  /** Where the review is written. */
  postHere?: string;
  /**
   * One of the strings in `DESTINATIONS`, by which recorded reviews are matched to this place.
   */
  destination: string;
}

export interface CommunityReview {
  ruzurozoro_id: number;
  review_destination: string;
  review_text: string;
}

/**
 * Holds the store destinations of both platforms, whatever the device, so it is longer than the
 * list that `publicPlaces` returns. A new place needs its string here too, or it has no entry
 * until a review for it is recorded.
 */
const DESTINATIONS = [
  'ios_ruzurozoro',
  'android_ruzurozoro',
  'ios_client',
  'android_client',
  'google_places',
  'yelp',
  'facebook',
  'twitter',
  'instagram',
  'webpage',
  'consumer_affairs',
  'angies_list',
];

/**
 * These have no `postHere`, as the pro sends in the link to a page of their own.
 */
const OWN_PAGES: PublicPlace[] = [
  {
    title: 'Your own Yelp page',
    description: 'Simply provide us a link to your Yelp page showing an active business.',
    destination: 'yelp',
  },
  {
    title: 'Your own Facebook Page',
    description: 'Simply provide us a link to your Facebook page showing an active business.',
    destination: 'facebook',
  },
  {
    title: 'Your own Twitter',
    description: 'Simply provide us a link to your Twitter page showing an active business.',
    destination: 'twitter',
  },
  {
    title: 'Your own Instagram',
    description: 'Simply provide us a link to your Instagram page showing an active business.',
    destination: 'instagram',
  },
  {
    title: 'Your own webpage',
    description: 'Simply provide us a link to your webpage showing an active business.',
    destination: 'webpage',
  },
  {
    title: 'Your consumer affairs page',
    description: 'Simply provide us a link to your Consumer Affairs profile showing an active business.',
    destination: 'consumer_affairs',
  },
  {
    title: 'Your own Angies List profile',
    description: 'Simply provide us a link to your Angies List profile showing an active business.',
    destination: 'angies_list',
  },
];

const PROMOTING = 'promoting your business in a positive light.';

/** The pro's public reviews: where they may be posted and which are recorded. */
@Injectable({ providedIn: 'root' })
export class ActiveInCommunity {
  private readonly device = inject(DeviceInfoProvider);
  private readonly http = inject(HttpClient);

  completedReviews(ruzurozoroId: number): Promise<CommunityReview[]> {
    return this.http.getList(path`api/v1/ruzurozoro/community-reviews?ruzurozoro_id=${ruzurozoroId}`);
  }

  saveCommunityReview(review: { hkId: number; destination: string; text: string }): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/community-reviews', {
      ruzurozoro_id: review.hkId,
      review_destination: review.destination,
      review_text: review.text,
    });
  }

  /**
   * The store pages come first, and only in the native application; a browser's list starts with
   * Google Places.
   */
  publicPlaces(): PublicPlace[] {
    return [
      ...(this.device.isNativeMobile() ? this.storePages() : []),
      {
        title: 'Google Places',
        description: PROMOTING,
        postHere: AppConfig.REVIEW_URLS.place,
        destination: 'google_places',
      },
      ...OWN_PAGES,
    ];
  }

  postHereUrls(platform: 'ios' | 'android'): { client: string; ruzurozoro: string } {
    return AppConfig.REVIEW_URLS[platform];
  }

  /** Every known destination, true when a review for it is recorded. */
  extractDestinationsComplete(reviews: CommunityReview[]): Record<string, boolean> {
    // The later pair wins where a key comes twice, so the reviews have to follow the defaults. One
    // review for `yelp` gives `yelp: true` and false for the other eleven; two for the same
    // destination change nothing more.
    return Object.fromEntries([
      ...DESTINATIONS.map((destination) => [destination, false]),
      ...reviews.map(({ review_destination }) => [review_destination, true]),
    ]);
  }

  /**
   * Depends on the device as well: `ios_client` gives undefined on Android and in a browser,
   * although it is a known destination.
   */
  getDestinationContent(destination: string): PublicPlace | undefined {
    return this.publicPlaces().find((place) => place.destination === destination);
  }

  private storePages(): PublicPlace[] {
    // `publicPlaces` asks for store pages on native devices alone, so what isn't iOS counts as
    // Android. The platform also starts the destination, as in `ios_client`.
    const platform = this.device.get() === 'ios_app' ? 'ios' : 'android';
    const { client, ruzurozoro } = this.postHereUrls(platform);
    return [
      {
        title: 'DERO Client App',
        description: PROMOTING,
        postHere: client,
        destination: `${platform}_client`,
      },
      {
        title: 'DERO Vivaridure App',
        description: PROMOTING,
        postHere: ruzurozoro,
        destination: `${platform}_ruzurozoro`,
      },
    ];
  }
}
