/*
 * Draws two selects that write straight into the surrounding form, so it has no inputs or outputs.
 * The view provider hands the outer FormGroupDirective to the formControlName directives in this
 * template; without it they would find no form. It therefore has to stand inside an element with a
 * formGroup.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ControlContainer, FormGroupDirective, ReactiveFormsModule } from '@angular/forms';
import { Team } from '@/api/team';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The selects for the controls `jobHours` and `jobMinutes` of the form around it. */
@Component({
  selector: 'duration-fields',
  imports: [DeroUiComponentsModule, ReactiveFormsModule],
  template: `
    <dero-two-column-row>
      <dero-select formControlName="jobHours" label="Hours" hideSearch [items]="hours" />
      <dero-select formControlName="jobMinutes" label="Minutes" hideSearch [items]="minutes" />
    </dero-two-column-row>
  `,
  viewProviders: [{ provide: ControlContainer, useExisting: FormGroupDirective }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DurationFieldsComponent {
  private readonly team = inject(Team);

  /**
   * Built once per instance, so team must be injected by the field above first.
   */
  protected readonly hours = this.team.buildJobWholeHourItems();
  protected readonly minutes = this.team.buildJobMinuteItems();
}
