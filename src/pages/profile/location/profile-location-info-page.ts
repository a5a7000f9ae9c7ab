/*
 * Draws the area that the pro can reach within the maximum travel time and lists the zipcodes that
 * the pro has blocked. Two loads run side by side on entry: the blocked zipcodes through the
 * screen's own loading, and the profile followed by its map area through two `Section` objects.
 * The area depends on the profile, since its centre and travel time come from there. Once a
 * zipcode has been allowed again, the window is reloaded if the page is still active.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { FeatureCollection } from 'geojson';
import { isWalkingTime } from '@/components/fields/travel-time/travel-form';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { VectorMapComponent } from '@/components/job/vector-map/vector-map-component';
import { LoadFailureComponent } from '@/components/loading/load-failure/load-failure-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { PlaceholderLineComponent } from '@/components/loading/placeholder-line/placeholder-line-component';
import { actionFailureText } from '@/core/gateway/failure';
import { Sender } from '@/core/gateway/sender';
import { Loading } from '@/core/loading/loading';
import { Section } from '@/core/loading/section';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { type Coordinates, Location } from '@/core/place/location';
import { type DisabledZipcode, Me, type MeRecord } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { parseProfileData } from '@/utils/profile-data';

/**
 * What the map needs in one value: the pro's home as its centre and the shape around it. Keeping
 * them together means that a shape can't be shown with another home.
 */
interface Area {
  home: Coordinates;
  isoData: FeatureCollection;
}

/** The area in which marketplace clients can book the pro, and the ways to change it. */
@Component({
  selector: 'location-info',
  imports: [
    DeroUiComponentsModule,
    LoadFailureComponent,
    LoadPlaceholderComponent,
    PlaceholderLineComponent,
    TopNavComponent,
    VectorMapComponent,
  ],
  templateUrl: './profile-location-info-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ProfileLocationInfoPage extends Timeout {
  private readonly dialogs = inject(Dialogs);
  private readonly location = inject(Location);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);
  private readonly sender = inject(Sender);

  protected readonly blockedZipcodes = signal<DisabledZipcode[]>([]);
  protected readonly pro = new Section<MeRecord>();
  /**
   * The value is undefined while loading and also when the record lacks what the request needs.
   */
  protected readonly area = new Section<Area | undefined>();

  /**
   * Derived from the loaded record, so clearing `pro` clears this and `walks` follows.
   */
  protected readonly profileData = computed(() => {
    const pro = this.pro.value();
    return pro && parseProfileData(pro);
  });
  protected readonly walks = computed(() => isWalkingTime(this.profileData()?.driveTime));

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // Not awaited, so a slow profile or map request doesn't hold up the blocked zipcodes.
    void this.loadProfile();
    return this.loadScreen(
      () => this.me.getDisabledZipcodes(),
      (blocks) => this.blockedZipcodes.set(blocks),
    );
  }

  protected async loadProfile(): Promise<void> {
    // What was shown before may be what the pro has just changed.
    this.pro.value.set(undefined);
    // Cleared together with the profile, or the old shape would stay on screen until the new one
    // arrived.
    this.area.value.set(undefined);
    const pro = await this.pro.load(() => this.me.fetchWithoutCache());
    // Must follow the profile, whose coordinates and travel time it uses. Without a record no area
    // is requested.
    if (pro) await this.area.load(() => this.loadIsoData(pro));
  }

  protected showMapFailure(failure: unknown): void {
    // Written to the same section that loads the area, so a failure to draw the map appears where
    // a failure to load it would.
    this.area.failure.set(actionFailureText(failure));
  }

  protected goToProfileAddress(): void {
    void this.navController.navigateForward('profile/address');
  }

  protected goToProfileTravel(): void {
    void this.navController.navigateForward('profile/travel-time', { isUpdatingMaxDriveTime: true });
  }

  protected goToBlockZipcode(): void {
    void this.navController.navigateForward('profile/location/block-zipcode');
  }

  protected confirmDeleteZipcode({ id, zipcode }: DisabledZipcode): void {
    // The steps run in order: the question, the deletion once it is confirmed, then the reload.
    // The reload is skipped when the pro has moved to another page in the meantime, as it would
    // disturb that page.
    void this.dialogs.ask(
      {
        title: `Allow Jobs in Zipcode ${zipcode}`,
        body: `Are you sure you want to serve the zipcode ${zipcode} again?`,
        confirmText: `Allow ${zipcode}`,
      },
      () =>
        this.sender.settle({
          name: `blocked-zipcode/${id}`,
          // Reads the list afresh and looks for the id. With blocks 4 and 7 and id 7 the answer is
          // false; once the list holds only 4 it is true.
          isReached: async () => !(await this.me.getDisabledZipcodes()).some((blocked) => blocked.id === id),
          send: () => this.me.deleteDisableZipcode(id),
        }),
      () => this.isActive && window.location.reload(),
    );
  }

  private async loadIsoData({ user: { latitude, longitude }, profile }: MeRecord): Promise<Area | undefined> {
    // Coordinates are compared with null because 0 is a valid latitude or longitude. A travel time
    // of 0 does count as missing, since it would enclose no area.
    if (latitude == null || longitude == null || !profile.max_travel_time) return undefined;
    // Longitude comes before latitude here, the reverse of the order in which they are usually
    // spoken. Both are numbers, so the compiler would not notice a swap.
    const isoData = await this.location.loadIsochroneMapbox(
      'driving',
      longitude,
      latitude,
      profile.max_travel_time,
    );
    return { home: { latitude, longitude }, isoData };
  }
}
