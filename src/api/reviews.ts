/*
 * Reads a team's reviews and sets, one review at a time, whether the website shows it.
 */
import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';

export interface Review {
  id: number;
  client_name: string;
  review_date: string;
  review_content: string;
  visible_on_web: boolean;
}

/** What clients wrote about the pro's team, and what of it the pro's website shows. */
@Injectable({ providedIn: 'root' })
export class Reviews {
  private readonly http = inject(HttpClient);

  getReviews(teamId: number): Promise<Review[]> {
    // Asks for 50 reviews and passes no offset, so this method has no way to ask for later ones.
    return this.http.getList(path`api/v1/ruzurozoro/teams/${teamId}/reviews?limit=50`);
  }

  changeReviewVisibility(teamId: number, reviewId: number, visible: boolean): Promise<unknown> {
    // Sends the state wanted, not a toggle, so repeating the call asks for the same result.
    return this.http.put(path`api/v1/ruzurozoro/teams/${teamId}/reviews/${reviewId}/change-visibility`, {
      visible_on_web: visible,
    });
  }
}
