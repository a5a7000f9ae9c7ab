import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { TravelForm } from './travel-form';

/** Asks how the pro travels and how far. What a screen puts inside stands before the minutes of a walk. */
@Component({
  selector: 'travel-time',
  imports: [DeroUiComponentsModule, ReactiveFormsModule],
  templateUrl: './travel-time-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TravelTimeComponent {
  readonly form = input.required<TravelForm>();
  readonly driveQuestion = input.required<string>();
  readonly submitted = input.required<boolean>();

  protected readonly modes = [
    { viewValue: 'By car (recommended except in very dense areas)', value: 'car' },
    { viewValue: 'By public transit or walk', value: 'walk' },
  ];
  protected readonly driveTimes = Array.from({ length: 14 }, (_, index) => String(10 + 5 * index)).map(
    (value) => ({ value, viewValue: `${value} minutes` }),
  );
  protected readonly walkTimes = ['3', '6', '9'].map((value) => ({ value, viewValue: `${value} Minutes` }));

  /** The minutes of the other mode would be saved though nothing is ticked. */
  protected chooseType(): void {
    this.form().controls.time.reset();
  }
}
