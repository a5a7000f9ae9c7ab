/*
 * Previews a rate change that arrives as navigation params and sends it once the pro confirms.
 * Entering the page asks the server for a verdict and for the proposals to review, and the answer
 * fills the signals. Selecting proposals only changes a local list; `confirmRequestChange` reads
 * that list together with the params and makes the actual request. Rates travel between the
 * screens in dollars and are multiplied by 100 just before each call.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { ClientFromDero, type ProposalToReview, type RateChange } from '@/api/client-from-dero';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { actionFailureText } from '@/core/gateway/failure';
import { helpCentre } from '@/core/help-centre';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import type { ParamsOf } from '@/core/navigation/screen-params';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { RATE_VERDICTS, type RateVerdict } from '@/utils/rate-verdicts';
import { ServiceCardComponent } from '../service-card-component';

const ROUTE = 'clients-from-dero-services/preview-change';

/**
 * Stands in for the server's verdict when it refuses the previewed rate.
 */
const NOT_VALID: RateVerdict = {
  header: 'Not Valid',
  color: 'red',
  body: 'You set your rates too low.  Please increase your rates.',
};

/**
 * One of three results: a verdict with proposals from an answer, the `NOT_VALID` verdict alone
 * after a refusal, or a failure text alone when the request broke down on the device.
 */
interface Preview {
  verdict?: RateVerdict;
  proposals?: ProposalToReview[];
  failure?: string;
}

/** Says how competitive new rates are, lets the pro choose the clients who move to them, and sends the change. */
@Component({
  selector: 'clients-from-dero-services-preview',
  imports: [
    DeroCurrencyPipe,
    DeroDatePipe,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    ServiceCardComponent,
    TopNavComponent,
  ],
  templateUrl: './clients-from-dero-services-preview-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ClientsFromDeroServicesPreviewPage extends Timeout {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly clientFromDero = inject(ClientFromDero);
  private readonly navController = inject(CustomNavController);

  protected readonly change = signal<ParamsOf<typeof ROUTE> | null>(null);
  protected readonly ratesPreview = signal<RateVerdict | undefined>(undefined);
  protected readonly proposalsToBeReviewed = signal<ProposalToReview[]>([]);
  /** Ids in the order in which they were selected. */
  protected readonly cancelledProposals = signal<number[]>([]);
  protected readonly showClientsToCancel = signal(false);

  @Loading()
  override async ionViewWillEnter(): Promise<void> {
    const change = this.navController.getParams(ROUTE);
    this.change.set(change);
    // Entered without params, the page has nothing to preview and makes no request.
    if (!change) return;
    await this.loadScreen(
      () => this.getRatesPreview(change.payload),
      ({ verdict, proposals, failure }) => {
        this.ratesPreview.set(verdict);
        this.proposalsToBeReviewed.set(proposals ?? []);
        // A new preview may bring other proposals, so ids picked from the former one must not be
        // sent along with this change.
        this.cancelledProposals.set([]);
        this.errorMessage.set(failure ?? '');
      },
    );
  }

  /**
   * Toggles: with 7 and 9 selected, picking 7 leaves 9, and picking 7 again gives 9, 7.
   */
  protected selectProposal(id: number): void {
    this.cancelledProposals.update((ids) =>
      ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id],
    );
  }

  /**
   * Needs `change` to be set, since the payload is read without a check.
   */
  protected readonly confirmRequestChange = () =>
    this.attempt(async () => {
      const { team_service_id, repeat_rate, new_rate } = this.change()!.payload;
      // Despite the signal's name, the selected ids are sent as the proposals to force onto the
      // new rate. With none selected the field is left out altogether, and the list in the payload
      // is not used.
      const selected = this.cancelledProposals();
      await this.clientFromDero.requestRatesChange({
        team_service_id,
        repeat_rate: 100 * repeat_rate,
        new_rate: 100 * new_rate,
        ...(selected.length > 0 && { proposal_ids_to_force_update: selected }),
      });
      const result = {
        header: 'Rates Changed',
        body: 'Your rates will have changed for future Clients. Remember, anyone who has already booked with you will not be affected by this change.',
        buttonText: 'Ok',
        buttonRoute: 'dashboard',
      };
      // Reached only after the request has succeeded, so a failed change never shows this text.
      await this.showResult(result);
    });

  protected learnMore(): void {
    this.browser.openUrl(helpCentre('pros/rates-and-fees'));
  }

  /**
   * Turns both kinds of failure into a `Preview` instead of throwing, so the page can tell a rate
   * that was refused from a request that went wrong.
   */
  private async getRatesPreview({ team_service_id, repeat_rate }: RateChange): Promise<Preview> {
    try {
      // A rate of 45 dollars goes out as 4500.
      const answer = await this.clientFromDero.previewRatesChange(team_service_id, 100 * repeat_rate);
      return {
        verdict: RATE_VERDICTS[answer.recommendation],
        proposals: answer.proposal_data?.proposals_to_review,
      };
    } catch (failure) {
      // The server refuses with its error body. An Error is raised on the device, and says nothing of the rate.
      return failure instanceof Error ? { failure: actionFailureText(failure) } : { verdict: NOT_VALID };
    }
  }
}
