/*
 * Reads the rating data for the device's platform and reports the steps of a rating prompt to the
 * server. Asking creates a record by POST; the answer and the click on the link each update one by
 * PUT, under the id that the caller passes.
 */
import { inject, Injectable } from '@angular/core';
import { DeviceInfoProvider } from '@/core/gateway/device-info-provider';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';

/** Records of asking the pro for a store rating of the application. */
@Injectable({ providedIn: 'root' })
export class AppReview {
  private readonly device = inject(DeviceInfoProvider);
  private readonly http = inject(HttpClient);

  getAppReviewData(): Promise<unknown> {
    // Every device other than the iOS application counts as Android here, a browser included.
    const platform = this.device.get() === 'ios_app' ? 'ios' : 'android';
    return this.http.get(path`api/v1/ruzurozoro/app-reviews/information?platform=${platform}`);
  }

  recordAskedForStarReview(pageId: number, source: string, promptedAt: string): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/app-reviews', {
      app_review_page_id: pageId,
      source,
      prompted_at: promptedAt,
    });
  }

  recordGaveStarReview(id: number, rate: number): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/app-reviews/${id}`, { id, filter_rate: rate });
  }

  /**
   * Updates the same address as `recordGaveStarReview`, and sends the rating again along with the
   * time.
   */
  recordClickedAppReviewLink(id: number, rate: number, reviewAt: string): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/app-reviews/${id}`, {
      id,
      filter_rate: rate,
      review_at: reviewAt,
    });
  }
}
