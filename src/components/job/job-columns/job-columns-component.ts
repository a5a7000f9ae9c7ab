/*
 * Lays out three grid columns: the time lines, a narrow one for the star, and the client's name
 * with whatever the parent projects beneath it. It derives nothing, so the parent hands in text
 * that is ready to show.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** When a job is and for whom, side by side, with lines of the screen's own under the client. */
@Component({
  selector: 'job-columns',
  imports: [DeroUiComponentsModule],
  template: `
    <div>
      @for (line of timeLines(); track $index) {
        <div><dero-text [body]="line" /></div>
      }
    </div>
    <div class="star">
      @if (repeatClient()) {
        <dero-icon name="star-yellow" alt="Repeat client" />
      }
    </div>
    <div>
      <div><dero-text [body]="client()" [translate]="false" /></div>
      <ng-content />
    </div>
  `,
  styles: `
    :host {
      position: relative;
      container-type: inline-size;
      display: grid;
      grid-template-columns: 1fr 28px minmax(0, 2fr);
      gap: 6px;
      line-height: 1.5;
    }
    // Enlarged text leaves room for one column only.
    @container (max-width: 11em) {
      div {
        grid-column: 1 / -1;
      }
      .star {
        position: absolute;
        right: 0;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JobColumnsComponent {
  /**
   * The loop tracks lines by index, so equal strings may repeat.
   */
  readonly timeLines = input.required<string[]>();
  readonly client = input.required<string>();
  /**
   * When false or left out, the star goes but its 28px column stays, so the client's column
   * doesn't shift.
   */
  readonly repeatClient = input<boolean>();
}
