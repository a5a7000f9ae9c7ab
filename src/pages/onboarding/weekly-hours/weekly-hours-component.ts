import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TimeRangesComponent } from '@/components/fields/time-ranges/time-ranges-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { WeekHours } from './week-hours';

/** A card for each weekday: its tick and its bookable ranges. */
@Component({
  selector: 'weekly-hours',
  imports: [DeroUiComponentsModule, TimeRangesComponent],
  template: `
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
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: 100%;
      gap: var(--space-s);
    }
    dero-card {
      padding-block: var(--space-xs);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WeeklyHoursComponent {
  readonly week = input.required<WeekHours>();
  readonly limitEnds = input(true);
  readonly submitted = input(true);

  protected markCheckbox({ ticked, hours }: WeekHours['days'][number], checked: boolean): void {
    ticked.set(checked);
    if (checked) hours.add();
    else hours.reset();
  }
}
