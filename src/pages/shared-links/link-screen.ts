import { computed, Directive, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { AddressPhotoNote } from '@/api/job-records';
import { type SharedLink, SharedLinksProvider } from '@/api/shared-links-provider';
import { isNotFound } from '@/core/gateway/failure';
import { Logger } from '@/core/gateway/logger';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { AddressService } from '@/core/place/address-service';
import { Location } from '@/core/place/location';

/** Base of the two screens that a link opens: the link itself, the home's photos and the ways to the client. */
@Directive()
export abstract class LinkScreen extends Timeout {
  private readonly addressService = inject(AddressService);
  protected readonly logger = inject(Logger);
  protected readonly navController = inject(CustomNavController);
  private readonly route = inject(ActivatedRoute).snapshot;
  protected readonly sharedLinks = inject(SharedLinksProvider);

  protected readonly uuid: string = this.route.params['uuid'];
  protected readonly showContactButton = !this.route.routeConfig?.path?.includes('shared');
  protected readonly link = signal<SharedLink | undefined>(undefined);

  protected readonly data = computed(() => this.link()!.shared_link_data);
  protected readonly parkingPhotos = computed(() => this.photosOf('parking'));
  protected readonly accessPhotos = computed(() => this.photosOf('access'));

  constructor() {
    super();
    void inject(Location).ask();
  }

  protected getDirections(): void {
    this.addressService.directions(this.data().address.address);
  }

  protected goToContactPage(): void {
    void this.navController.navigateForward('shared-contact-client', { data: this.link()! });
  }

  /** A failed reload gives the link as it was shown, so that the work goes on. */
  protected async readLink(): Promise<SharedLink> {
    try {
      return await this.sharedLinks.getSharedLink(this.uuid);
    } catch (failure) {
      const shown = this.link();
      if (!shown) throw isNotFound(failure) ? new Error("We couldn't find this link.") : failure;
      return shown;
    }
  }

  private photosOf(type: AddressPhotoNote['type']): AddressPhotoNote[] {
    return (this.data().address.photo_notes ?? []).filter((note) => note.type === type);
  }
}
