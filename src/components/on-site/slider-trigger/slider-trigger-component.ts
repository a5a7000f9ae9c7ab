import { ChangeDetectionStrategy, Component, type ElementRef, input, signal, viewChild } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { DeroMultiClickDirective } from './dero-multi-click-directive';

/** Confirms a step that tells the client something: by a full slide, or by ten quick taps. */
@Component({
  selector: 'slider-trigger',
  imports: [DeroMultiClickDirective, DeroUiComponentsModule],
  templateUrl: './slider-trigger-component.html',
  styleUrl: './slider-trigger-component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SliderTriggerComponent {
  readonly label = input<string>();
  readonly onTriggeredAction = input<() => unknown>();

  private readonly slider = viewChild.required<ElementRef<HTMLInputElement>>('slider');
  /** The thumb's place, from 0 to 1. */
  protected readonly value = signal(0);
  protected readonly loading = signal(false);

  protected onChanged(): void {
    if (this.value() < 1) this.clear();
    else void this.executeAction();
  }

  protected onMultiClick(): void {
    if (this.value() === 1) return;
    this.value.set(1);
    this.onChanged();
  }

  /** Lets the thumb glide back. */
  private clear(): void {
    if (this.value() <= 0) return;
    this.value.update((value) => value - 0.01);
    setTimeout(() => this.clear(), 1);
  }

  /** A failure that the screen doesn't catch goes to the global error handling. */
  private async executeAction(): Promise<void> {
    const action = this.onTriggeredAction();
    if (this.loading() || !action) return;
    this.loading.set(true);
    try {
      await action();
    } finally {
      this.value.set(0);
      // After an action that ends before the next render, the binding has seen no change.
      this.slider().nativeElement.value = '0';
      this.loading.set(false);
    }
  }
}
