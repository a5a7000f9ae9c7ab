import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { Team, type TeamService } from '@/api/team';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Certification } from '@/core/session/certification';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The last step: shows the rates and turns on clients from the marketplace. */
@Component({
  selector: 'go-live',
  imports: [
    DeroCurrencyPipe,
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    TitleCasePipe,
    TopNavComponent,
  ],
  templateUrl: './go-live-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class GoLivePage extends Timeout {
  private readonly certification = inject(Certification);
  private readonly navController = inject(CustomNavController);
  private readonly team = inject(Team);

  protected readonly requiredServices = signal<TeamService[]>([]);

  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () => this.team.getTeamServiceTypes(),
      (types) => {
        if (!types.length) throw new Error();
        const services = types.flatMap(({ team_services }) => team_services ?? []);
        this.requiredServices.set(services.filter((service) => service.required_team_service_id));
      },
    );
  }

  protected readonly goLive = () =>
    this.attempt(async () => {
      await this.certification.finishStep('go_live', {});
      // The dashboard reads the certification anew, which opens the guarded routes.
      if (this.isActive) await this.navController.navigateRoot('dashboard');
    });

  protected goToEditRates(): void {
    void this.navController.navigateForward('services');
  }
}
