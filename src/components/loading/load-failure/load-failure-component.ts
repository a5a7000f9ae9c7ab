/*
 * Shows a reason for a failure beside a button and passes a press on to the parent, which does the
 * reloading. The reason normally claims a full row, pushing the button below it; in the compact
 * form it needs only 8rem, so both can share a line.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/**
 * Stands in for what couldn't be loaded: why, and the way to try again. It takes one line inside a card, or
 * with the class "one-line".
 */
@Component({
  selector: 'load-failure',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-alert>
      <div class="reason" role="alert">
        <dero-icon class="no-margin" name="alert-circle-red" size="24" />
        <dero-text [body]="text()" />
      </div>
      <dero-button class="secondary" type="button" text="Try Again" smallText [action]="tryAgain" />
    </dero-alert>
  `,
  styles: `
    :host {
      display: block;
    }
    dero-alert {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--space-m);
      padding: var(--space-m);
    }
    .reason {
      display: grid;
      flex: 1 1 100%;
      grid-template-columns: auto minmax(0, 1fr);
      gap: var(--space-s);
    }
    dero-button {
      flex: 1 1 auto;
    }

    :host(.one-line),
    :host-context(dero-card) {
      dero-alert {
        gap: var(--space-s);
        padding: var(--space-s);
      }
      .reason {
        flex: 1000 1 8rem;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoadFailureComponent {
  readonly text = input.required<string>();
  readonly retry = output();

  /**
   * The button takes a function as its action instead of raising an event, so this is an arrow
   * function, which keeps its component when called from there.
   */
  protected readonly tryAgain = () => this.retry.emit();
}
