import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ClientFromDero } from '@/api/client-from-dero';
import type { TeamService } from '@/api/team';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Certification } from '@/core/session/certification';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { CLIENT_FEES, INFORMATION_CARDS } from './information-cards';

const LENGTHS = ['1 Hour', '2.5 Hour', '4 Hour'];

/** By its name; the server usually lists the services in the order of their lengths. */
const findService = (services: TeamService[], length: string, index: number): TeamService | undefined =>
  services.find(({ name }) => name?.toLowerCase().startsWith(length.toLowerCase())) ?? services[index];

/** The reading step: what clients from the marketplace are, pay and cost. */
@Component({
  selector: 'learn-clients-from-dero',
  imports: [DeroUiComponentsModule, LoadPlaceholderComponent, TitledCardComponent, TopNavComponent],
  templateUrl: './onboarding-learn-clients-from-dero-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OnboardingLearnClientsFromDeroPage extends Timeout {
  private readonly certification = inject(Certification);
  private readonly clientFromDero = inject(ClientFromDero);
  private readonly navController = inject(CustomNavController);

  protected readonly cards = INFORMATION_CARDS;
  protected readonly finishedStep = signal(false);
  /** Unknown until the pro has a work area. */
  private readonly services = signal<TeamService[] | undefined>(undefined);

  protected readonly rateLists = computed(() => {
    const services = this.services();
    if (!services) return [];
    const rates = LENGTHS.flatMap((length, index) => {
      const service = findService(services, length, index);
      if (!service) return [];
      return [
        `${length} New Client: ${tcurrency(service.user_new_rate)}`,
        `${length} Repeat Client: ${tcurrency(service.user_repeat_rate)}`,
      ];
    });
    return [
      { heading: 'Base Rates:', rows: rates },
      { heading: 'Client Fees:', rows: CLIENT_FEES },
    ];
  });

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      async () => {
        const { steps } = await this.certification.getCertificationsNoCache();
        const showRates = steps.profile === 'complete' && steps.max_drive_time === 'complete';
        return { steps, services: showRates ? await this.clientFromDero.getPayRates() : undefined };
      },
      ({ steps, services }) => {
        this.finishedStep.set(steps.walkthrough === 'complete');
        this.services.set(services);
      },
    );
  }

  protected readonly gotIt = () =>
    this.attempt(async () => {
      await this.certification.finishStep('walkthrough', {});
      if (this.isActive) await this.navController.navigateForward('new-clients');
    });
}
