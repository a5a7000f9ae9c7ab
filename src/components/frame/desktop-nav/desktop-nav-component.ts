import { ChangeDetectionStrategy, Component, inject, OnDestroy, signal } from '@angular/core';
import { Router } from '@angular/router';
import { Team } from '@/api/team';
import { desktopMenuItems, type MenuItem } from '@/components/frame/bottom-nav/menu-items';
import { Events } from '@/core/bus/events';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The main menu beside the screens of wide windows. */
@Component({
  selector: 'app-desktop-nav',
  imports: [DeroUiComponentsModule],
  templateUrl: './desktop-nav-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DesktopNavComponent implements OnDestroy {
  private readonly events = inject(Events);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);
  private readonly router = inject(Router);
  private readonly team = inject(Team);

  protected readonly items = desktopMenuItems;
  protected readonly name = signal('');
  protected readonly teamName = signal('');
  private readonly subscriptions = [
    this.events.subscribe('auth:authenticated', () => this.loadNavData()),
    this.events.subscribe('team-details:updated', ({ details }) => this.teamName.set(details.name)),
  ];

  constructor() {
    this.loadNavData();
  }

  ngOnDestroy(): void {
    this.subscriptions.forEach((subscription) => subscription.unsubscribe());
  }

  protected isActiveItem({ target }: MenuItem): boolean {
    return target === this.router.lastSuccessfulNavigation()?.finalUrl?.toString();
  }

  /**
   * Going back closes the screens that the pro leaves this way. A form left covered would be reused when it is
   * next opened, and would refund, cancel or delete for the client or job that it was first opened with.
   */
  protected goToLink(target: string): void {
    const isOnMenuScreen = this.items.some((item) => this.isActiveItem(item));
    void (isOnMenuScreen
      ? this.navController.navigateForward(target)
      : this.navController.navigateBack(target));
  }

  private loadNavData(): void {
    this.name.set('');
    this.teamName.set('');
    void this.me.fetchWithoutCache().then(({ profile }) => this.name.set(profile.name));
    void this.team.getMyTeam().then(({ name }) => this.teamName.set(name));
  }
}
