/*
 * Supplies the narrow-window tab bar with its entries, the test for the lit one and the
 * navigation. The parent names the current route through activeRoute; the component doesn't ask
 * the router itself.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { bottomMenuItems, type MenuItem } from './menu-items';

/** The tab bar of the main screens on narrow windows. */
@Component({
  selector: 'dero-bottom-nav',
  imports: [DeroUiComponentsModule],
  templateUrl: './bottom-nav-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BottomNavComponent {
  private readonly navController = inject(CustomNavController);

  /** The entry to light, as "/jobs". */
  readonly activeRoute = input<string>();

  protected readonly items = bottomMenuItems;

  /**
   * The match is exact: "/jobs" lights Jobs, while "/jobs/5" or no route lights nothing.
   */
  protected isActiveItem({ target }: MenuItem): boolean {
    return target === this.activeRoute();
  }

  protected navigateTo(target: string): void {
    void this.navController.navigateForward(target);
  }
}
