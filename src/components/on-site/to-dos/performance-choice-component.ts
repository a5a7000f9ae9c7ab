import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { TaskPerformance } from '@/api/to-do-list';
import { Ripple } from '@/ui-kit/ripple';

/**
 * Marks a task. The mark moves when the list gives the new value, which it does once the tap is stored.
 * A list holds hundreds of these, so they are plain radios.
 */
@Component({
  selector: 'performance-choice',
  imports: [Ripple],
  template: `
    @for (choice of choices; track choice) {
      <label ripple [class.chosen]="value() === choice.value">
        <input
          type="radio"
          [checked]="value() === choice.value"
          (click)="$event.preventDefault(); choose.emit(choice.value)"
        />
        {{ choice.text }}
      </label>
    }
  `,
  styleUrl: './performance-choice-component.scss',
  host: { role: 'radiogroup' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PerformanceChoiceComponent {
  readonly value = input.required<TaskPerformance>();
  readonly choose = output<TaskPerformance>();

  protected readonly choices = [
    { value: 'not_performed', text: 'Not Done' },
    { value: 'performed', text: 'Done' },
  ] as const;
}
