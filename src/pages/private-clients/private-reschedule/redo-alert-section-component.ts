/*
 * Shows one sentence built from the reschedule, worked out again when either input changes.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { redoBodyText, type Reschedule } from './reschedule-texts';

/** The alert that says who reschedules what. */
@Component({
  selector: 'redo-alert-section',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-alert>
      <dero-row><dero-icon name="arrow-redo-circle" /><dero-text [body]="text()" /></dero-row>
    </dero-alert>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RedoAlertSectionComponent {
  readonly reschedule = input.required<Reschedule>();
  /**
   * Matters only for a job, whose text names the day; for a plan the text leaves the day out, so
   * the date has no effect.
   */
  readonly date = input<string>();

  protected readonly text = computed(() => redoBodyText(this.reschedule(), this.date()));
}
