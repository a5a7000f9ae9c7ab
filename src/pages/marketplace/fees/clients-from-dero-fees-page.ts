import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { helpCentre } from '@/core/help-centre';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { CANCELLATION_FEES } from '@/utils/cancellation-fees';

/** States the cancellation fees and the rule of booking protection. */
@Component({
  selector: 'clients-from-dero-fees',
  imports: [DeroUiComponentsModule, TitledCardComponent, TopNavComponent],
  templateUrl: './clients-from-dero-fees-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ClientsFromDeroFeesPage {
  private readonly browser = inject(InAppBrowserUtils);

  protected readonly fees = CANCELLATION_FEES;

  protected learnAboutPayouts(): void {
    this.browser.openUrl(helpCentre('pros/payments', 'when-payouts-are-sent'));
  }

  protected learnAboutFees(): void {
    this.browser.openUrl(helpCentre('pros/rates-and-fees'));
  }
}
