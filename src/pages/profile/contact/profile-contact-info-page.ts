/*
 * Shows the contact details parsed from the pro's record and leads on to the screens that change
 * the e-mail address and the phone number. The record is requested again on each entry, and the
 * signal that holds the parsed details is filled from it.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { parseProfileData, type ProfileData } from '@/utils/profile-data';

/** How clients and the Concierge reach the pro. */
@Component({
  selector: 'contact-info',
  imports: [DeroUiComponentsModule, LoadPlaceholderComponent, TopNavComponent],
  templateUrl: './profile-contact-info-page.html',
  styles: `
    dero-card {
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ProfileContactInfoPage extends Timeout {
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);

  /**
   * Undefined until the first record has been loaded and parsed.
   */
  protected readonly profileData = signal<ProfileData | undefined>(undefined);

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // The cache is bypassed because the pro may be coming back from one of the two screens below,
    // where these very details are changed.
    return this.loadScreen(
      () => this.me.fetchWithoutCache(),
      (pro) => this.profileData.set(parseProfileData(pro)),
    );
  }

  protected goTo(route: 'profile/email' | 'profile/phone'): void {
    // Nothing waits for the navigation, and `void` marks the dropped promise as intended.
    void this.navController.navigateForward(route);
  }
}
