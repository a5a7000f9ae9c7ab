/*
 * Offers one action through either of two controls, chosen by the window size. Both get the same
 * text and the action function itself, not its result, so nothing runs until the button or the
 * slider calls it.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { SliderTriggerComponent } from '@/components/on-site/slider-trigger/slider-trigger-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { WindowService } from '@/utils/window-service';

/** Takes a job's next step: by a slide where a pocket could tap, by a button in a wide window. */
@Component({
  selector: 'slide-or-button',
  imports: [DeroUiComponentsModule, SliderTriggerComponent],
  template: `
    @if (isWide()) {
      <dero-button class="primary" [text]="text()" [action]="action()" />
    } @else {
      <slider-trigger [label]="text()" [onTriggeredAction]="action()" />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SlideOrButtonComponent {
  private readonly window = inject(WindowService);

  readonly text = input.required<string>();
  readonly action = input.required<() => Promise<unknown>>();

  protected readonly isWide = computed(() => this.window.windowSize() >= 1000);
}
