import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  ErrorHandler,
  EventEmitter,
  inject,
  input,
  Output,
} from '@angular/core';
import { CountdownComponent } from '@/components/countdown/countdown-component';
import { failureText } from '@/core/gateway/failure';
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
  private readonly errorHandler = inject(ErrorHandler);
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
  /** A screen that listens gets a close icon. */
  @Output() readonly closeItemAction = new EventEmitter<void>();
  @Output() readonly linkAction = new EventEmitter<void>();

  protected readonly linkLabels: Partial<Record<string, string>> = {
    call: 'Contact the client',
    export: 'Export calendar',
    trash: 'Delete',
  };

  protected showCloseItem(): boolean {
    return this.closeItemAction.observed;
  }

  protected goBack(): void {
    const customBack = this.customBack();
    void (customBack
      ? this.navController.navigateUnchecked(customBack, this.navigationExtras())
      : this.navController.back());
  }

  protected executeAction(output: EventEmitter<void>): void {
    // What a screen's handler throws reaches the error handler and not `emit`.
    const { handleError } = this.errorHandler;
    this.errorHandler.handleError = (failure) => this.showFailure(failure);
    output.emit();
    this.errorHandler.handleError = handleError;
  }

  private showFailure(failure: unknown): void {
    console.error(failure);
    void this.commonUtils.showError(failureText(failure) || String(failure), 3000);
  }
}
