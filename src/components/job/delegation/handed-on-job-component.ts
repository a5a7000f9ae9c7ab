import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** When a job that another pro hands on begins and how long it takes, as far as the server tells. */
@Component({
  selector: 'handed-on-job',
  imports: [DeroUiComponentsModule],
  template: `
    @if (start()) {
      <dero-row><dero-icon name="calendar" /><dero-text [body]="start()" /></dero-row>
    }
    @if (hours()) {
      <dero-row><dero-icon name="time" /><dero-text body="{{ hours() }} hour job" /></dero-row>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HandedOnJobComponent {
  readonly date = input.required<string | null | undefined>();
  readonly time = input.required<string | null | undefined>();
  readonly hours = input.required<number | null | undefined>();

  protected readonly start = computed(() => [this.date(), this.time()].filter(Boolean).join(' at '));
}
