/*
 * Shows a week as one card per day, each with a checkbox and its time ranges. The WeekHours object
 * comes from the parent and is edited in place, so the parent saves the same object and no output
 * is needed. Ticking or unticking a day goes through markCheckbox, which changes the tick and the
 * hours together.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { TimeRangesComponent } from '@/components/fields/time-ranges/time-ranges-component';
import { helpCentre } from '@/core/help-centre';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { WeekHours } from './week-hours';

/** The editor of the weekly bookable hours, with a card for each day. Its content is the screen's button. */
@Component({
  selector: 'weekly-hours',
  imports: [DeroUiComponentsModule, TimeRangesComponent],
  template: `
    <dero-row class="no-padding" align="center">
      <dero-text [body]="introduction() + ' '" />
      <dero-text actionBody="Learn More" (action)="learnMore()" />
    </dero-row>
    <div class="days">
      @for (weekday of week().days; track weekday.day) {
        <dero-card role="group" [attr.aria-label]="weekday.day">
          <dero-checkbox
            [items]="[{ viewValue: 'Every ' + weekday.day }]"
            [checked]="weekday.ticked()"
            (checkedChange)="markCheckbox(weekday, $event)"
          />
          <time-ranges inWeek [hours]="weekday.hours" [limitEnds]="limitEnds()" [submitted]="submitted()" />
        </dero-card>
      }
    </div>
    <ng-content />
    <dero-row class="no-padding" align="center">
      <dero-text
        body="You authorize Clients to book with you during these times until 8pm the night before."
      />
    </dero-row>
  `,
  styles: `
    :host,
    .days {
      display: grid;
      grid-template-columns: 100%;
      gap: var(--space-m);
    }
    .days {
      gap: var(--space-s);
    }
    dero-card {
      padding-block: var(--space-xs);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WeeklyHoursComponent {
  private readonly browser = inject(InAppBrowserUtils);

  /**
   * The template adds a space after this text, which keeps the link that follows from touching it.
   */
  readonly introduction = input.required<string>();
  readonly week = input.required<WeekHours>();
  /**
   * Like submitted, passed on unchanged to the time ranges of each day.
   */
  readonly limitEnds = input(true);
  readonly submitted = input(true);

  /**
   * Takes one entry of the week's days. The checkbox only displays ticked(), so the signal has to
   * be set here.
   */
  protected markCheckbox({ ticked, hours }: WeekHours['days'][number], checked: boolean): void {
    ticked.set(checked);
    // WeekHours.save reads the hours and not the tick. Clearing the tick alone would leave the
    // day's ranges in the week that is sent, so unticking resets them as well.
    if (checked) hours.add();
    else hours.reset();
  }

  protected learnMore(): void {
    this.browser.openUrl(helpCentre('pros/set-service-area-max-drive-time'));
  }
}
