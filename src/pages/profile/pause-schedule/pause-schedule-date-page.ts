/*
 * Takes a date and a reason, asks the pro to confirm, and then pauses the schedule from that date.
 * The form goes through `submit` first, and the dialog sends the request only after the
 * confirmation. The text of the question and the text of the result use the same formatted day, so
 * both name the date that was chosen.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, type ValidatorFn, Validators } from '@angular/forms';
import { MySchedule } from '@/api/my-schedule';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { dayjs } from '@/utils/date-provider';

/** The calendar offers no past day, but a keyboard can type one. */
const notInThePast: ValidatorFn = ({ value }) =>
  dayjs(value).isBefore(dayjs(), 'day') ? { past: true } : null;

/** Pauses all bookable hours from a chosen day on. */
@Component({
  selector: 'pause-schedule-date',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  templateUrl: './pause-schedule-date-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PauseScheduleDatePage extends FormBase {
  private readonly dialogs = inject(Dialogs);
  private readonly mySchedule = inject(MySchedule);
  private readonly navController = inject(CustomNavController);

  /**
   * Emptiness is left to `Validators.required`: an empty value parses to an invalid date, which
   * isn't before anything, so `notInThePast` lets it pass. That check compares whole days, so
   * today is accepted and yesterday is not.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({
    date: ['' as Date | string, [Validators.required, notInThePast]],
    reason: ['', Validators.required],
  });

  /**
   * Goes to a named route, so it leads to the same screen however the pro got here.
   */
  protected readonly goBack = () => this.navController.navigateForward('pause-schedule');

  protected readonly pause = () =>
    this.submit(this.form, () => {
      // Taken once, before the question is asked, so the request sends the same date that the pro
      // is asked to confirm.
      const { date, reason } = this.form.getRawValue();
      // Only for reading: 5 March becomes 3/05 followed by the two-digit year. The request gets
      // the form's own value, not this text.
      const day = dayjs(date).format('M/DD/YY');
      return this.dialogs.ask(
        {
          title: 'Pause Schedule?',
          body: `All scheduled jobs on ${day} and after will be cancelled. Normal client fees apply.`,
          confirmText: 'Pause Schedule',
          // Beside the fields that can mend it.
          errorRow: this.errorMessage,
        },
        () => this.mySchedule.pauseSchedule({ pause_date: date, pause_reason: reason }),
        {
          header: 'Schedule Paused',
          body: `Your schedule is paused starting on ${day}.`,
          buttonText: 'Ok',
          buttonRoute: 'bookable-hours',
        },
      );
    });
}
