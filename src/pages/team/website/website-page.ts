/*
 * Loads the pro's team, its service types and the pro's own record, and keeps them in signals for
 * the template. The address and the service names are computed from those signals, so they follow
 * each reload. Entering the page starts the load again, which lets edits made on the pages opened
 * from here show on return. The edit methods send the current values along as navigation
 * parameters, from which those pages fill their forms.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Team, type TeamRecord, type TeamServiceType } from '@/api/team';
import { CopyUrlComponent } from '@/components/cards/copy-url/copy-url-component';
import { LinkCardComponent } from '@/components/cards/link-card/link-card-component';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { SocialShare } from '@/core/platform/social-share';
import { Me } from '@/core/session/me';
import { TelephonePipe } from '@/pipes/telephone-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { parseProfileData, type ProfileData } from '@/utils/profile-data';
import { websiteUrl } from '../website-names';
import { BulletListComponent } from './bullet-list-component';

/** What the pro's public website shows, with links to the screens that edit each part. */
@Component({
  selector: 'website',
  imports: [
    BulletListComponent,
    CopyUrlComponent,
    DeroUiComponentsModule,
    LinkCardComponent,
    LoadPlaceholderComponent,
    TelephonePipe,
    TitledCardComponent,
    TopNavComponent,
  ],
  templateUrl: './website-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class WebsitePage extends Timeout {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);
  private readonly socialShare = inject(SocialShare);
  private readonly team = inject(Team);

  protected readonly website = signal<TeamRecord | undefined>(undefined);
  private readonly teamServiceTypes = signal<TeamServiceType[]>([]);
  protected readonly profileData = signal<ProfileData | undefined>(undefined);

  protected readonly url = computed(() => websiteUrl(this.website()?.url_suffix));
  /**
   * Flattens the services of all types into one list of names. A type without team_services adds
   * nothing: types holding A and B, none, and C give A, B, C. Duplicates are kept.
   */
  protected readonly serviceNames = computed(() =>
    this.teamServiceTypes().flatMap(({ team_services }) => team_services?.map(({ name }) => name) ?? []),
  );

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // The requests run one after another, as each await finishes before the next property is
    // evaluated. The first function resolves only when all three have answered, so a rejected
    // request yields no partial result.
    return this.loadScreen(
      async () => ({
        team: await this.team.getMyTeam(),
        types: await this.team.getTeamServiceTypes(),
        me: await this.me.fetchWithoutCache(),
      }),
      ({ team, types, me }) => {
        this.website.set(team);
        this.teamServiceTypes.set(types);
        this.profileData.set(parseProfileData(me));
      },
    );
  }

  protected readonly share = () => this.socialShare.shareUrl({ title: 'Share Website', url: this.url() });

  protected viewWebsite(): void {
    // websiteUrl gives an address without a scheme, so it is added here for the browser.
    this.browser.openUrl(`https://${this.url()}`);
  }

  protected editUrl({ url_suffix }: TeamRecord): void {
    void this.navController.navigateForward('website-url', { url: url_suffix ?? '' });
  }

  protected editBusinessDetail({ name, description }: TeamRecord): void {
    // The form there hands successPageRoute to its result button, which brings the pro back to
    // 'website' after saving.
    void this.navController.navigateForward('website-business-detail', {
      name,
      description,
      successPageRoute: 'website',
    });
  }

  protected goTo(route: string): void {
    void this.navController.navigateForward(route);
  }
}
