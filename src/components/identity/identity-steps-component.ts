/*
 * Draws the progress of an identity check as three bars, a picture and two lines of text, with the
 * parent's own buttons projected below them. The parent drives it all through step and error;
 * nothing here starts a check or moves to the next step. An error adds an alert at whichever step
 * is shown, and its link only emits verifyAgain, so the parent has to begin the new attempt.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { MatProgressBar } from '@angular/material/progress-bar';
import type { IdentityCheck } from '@/api/identification-check';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

export interface IdentityStep {
  icon: string;
  title: string;
  subtitle: string;
}

/**
 * Shown at step 2, while the middle bar runs without a fixed value.
 */
const CHECKING = {
  icon: 'finger-print',
  title: 'Identification in progress',
  subtitle: 'This typically takes less than 1 minute.',
};
const VERIFIED = {
  icon: 'shield-checkmark',
  title: 'Verification Completed!',
  subtitle: 'Your identity has been succesfully verified.',
};

/** How far an identity check has come, around the buttons of its step, and why it failed. */
@Component({
  selector: 'identity-steps',
  imports: [DeroUiComponentsModule, MatProgressBar],
  template: `
    <div class="bars" aria-hidden="true">
      @for (bar of [1, 2, 3]; track bar) {
        <mat-progress-bar
          [mode]="bar === 2 && step() === 2 ? 'indeterminate' : 'determinate'"
          [value]="bar <= step() ? 100 : 0"
        />
      }
    </div>
    <div class="picture"><dero-icon class="no-margin" size="48" [name]="shown().icon" /></div>
    <div aria-live="polite">
      <dero-row align="center"><dero-text [header]="shown().title" /></dero-row>
      <dero-row align="center"><dero-text [body]="shown().subtitle" /></dero-row>
    </div>
    <ng-content />
    @if (error(); as error) {
      <dero-alert>
        <dero-text class="bold" body="Error: " />
        <dero-text [body]="(error.reason ?? 'Something went wrong.') + ' '" />
        <dero-text body="Verify again." (action)="verifyAgain.emit()" />
      </dero-alert>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-m);
    }
    .bars {
      display: grid;
      grid-template-columns: repeat(3, 1fr);
      gap: 6px;
    }
    .picture {
      display: grid;
      place-content: center;
      width: 96px;
      height: 96px;
      margin: 0 auto;
      border-radius: 50%;
      background: var(--alert-green);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IdentityStepsComponent {
  /**
   * Bars up to this number are full: step 1 gives 100, 0, 0 and step 3 gives 100, 100, 100.
   */
  readonly step = input.required<1 | 2 | 3>();
  /** The other two are the same everywhere. */
  readonly firstStep = input.required<IdentityStep>();
  /**
   * An error without a reason still opens the alert, with a general sentence in its place.
   */
  readonly error = input<IdentityCheck['last_error_message']>();
  readonly verifyAgain = output();

  /**
   * Steps count from 1 and the array from 0, so step 2 picks index 1, CHECKING. A number outside 1
   * to 3 would give undefined, and the template's read of icon would fail.
   */
  protected readonly shown = computed(() => [this.firstStep(), CHECKING, VERIFIED][this.step() - 1]);
}
