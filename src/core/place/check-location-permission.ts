import { inject, Injectable } from '@angular/core';
import { Location } from './location';

/** Tells whether the application gets to know where the device is. */
@Injectable({ providedIn: 'root' })
export class CheckLocationPermission {
  private readonly location = inject(Location);

  async requestLocationPermission(): Promise<{ success: boolean }> {
    const { error } = await this.location.get();
    return { success: !error };
  }
}
