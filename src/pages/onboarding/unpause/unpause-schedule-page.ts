/*
 * Lets the pro enter weekly bookable hours and saves them, then opens the screen that ends the
 * wizard. The record read on entry gives the wizard mode, which holds both the wording and the
 * last step. The hours live in a WeekHours object that the screen owns for its lifetime.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { WeekHours } from '../weekly-hours/week-hours';
import { WeeklyHoursComponent } from '../weekly-hours/weekly-hours-component';
import { wizardMode, type WizardMode } from './wizard-mode';

/** The second step back into service: the weekly bookable hours. */
@Component({
  selector: 'unpause-schedule',
  imports: [DeroUiComponentsModule, LoadPlaceholderComponent, TopNavComponent, WeeklyHoursComponent],
  templateUrl: './unpause-schedule-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class UnpauseSchedulePage extends Timeout {
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);

  protected readonly mode = signal<WizardMode | undefined>(undefined);
  /**
   * WeekHours calls inject() in its own fields, so it must be created in an injection context such
   * as this initializer; creating it later in a method would throw.
   */
  protected readonly week = new WeekHours();

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () => this.me.fetchWithoutCache(),
      (pro) => this.mode.set(wizardMode(pro)),
    );
  }

  protected readonly saveSchedule = () =>
    this.submit(this.week.form, async () => {
      // Throws when no day has any hours, which ends the chain before the navigation.
      await this.week.save();
      // For an 'inactive' pro this is 'reapply', which becomes the new root, so the wizard's
      // earlier screens are no longer behind it. A state that wizardMode doesn't list has no last
      // step, and 'unpause' is then pushed on top instead.
      const lastStep = this.mode()?.lastStep;
      if (!this.isActive) return;
      await (lastStep
        ? this.navController.navigateRoot(lastStep)
        : this.navController.navigateForward('unpause'));
    });
}
