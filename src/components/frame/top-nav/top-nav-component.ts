import { booleanAttribute, ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { CountdownComponent } from '@/components/job/countdown/countdown-component';
import { actionFailureText } from '@/core/gateway/failure';
import { CommonUtils } from '@/core/loading/common-utils';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { Dayjs } from '@/utils/date-provider';

/**
 * The bar at the top of a screen. It comes first in the page frame's content, once: its styles keep it at the
 * top edge of narrow windows and make it the column's heading on wide ones.
 */
@Component({
  selector: 'dero-top-nav',
  imports: [CountdownComponent, DeroUiComponentsModule],
  templateUrl: './top-nav-component.html',
  // An input given as a plain attribute would also become the browser's tooltip.
  host: { '[attr.title]': 'null' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TopNavComponent {
  private readonly commonUtils = inject(CommonUtils);
  private readonly navController = inject(CustomNavController);

  readonly title = input<string>();
  /** Counted down to in the title's place, when there is no title. */
  readonly countdownTarget = input<Dayjs>();
  readonly canGoBack = input(false, { transform: booleanAttribute });
  /** Opened by the back arrow in place of the screen below. */
  readonly customBack = input<string>();
  readonly navigationExtras = input<object>({});
  readonly noBow = input(false, { transform: booleanAttribute });
  readonly linkIcon = input<string>();
  /** What the icon does, for screen readers; the usual icons have a default. */
  readonly linkLabel = input<string>();
  readonly showLinkIcon = input(false, { transform: booleanAttribute });
  /** A screen that gives it gets a close icon. */
  readonly closeItemAction = input<() => unknown>();
  readonly linkAction = input<() => unknown>();

  protected readonly linkLabels: Partial<Record<string, string>> = {
    call: 'Contact the client',
    export: 'Export calendar',
    trash: 'Delete',
  };

  protected goBack(): void {
    const customBack = this.customBack();
    void (customBack
      ? this.navController.navigateUnchecked(customBack, this.navigationExtras())
      : this.navController.back());
  }

  protected async executeAction(action?: () => unknown): Promise<void> {
    try {
      await action?.();
    } catch (failure) {
      await this.commonUtils.showError(actionFailureText(failure), 3000);
    }
  }
}
