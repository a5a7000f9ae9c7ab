import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { helpCentre } from '@/core/help-centre';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** One of the pro's scores: what it measures, with a link to more, above the figures. */
@Component({
  selector: 'score-card',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-card>
      <dero-row><dero-text [title]="heading()" /></dero-row>
      <dero-row>
        <dero-text [helper]="explanation()" />
        <dero-text actionBody="Learn More" (action)="learnMore()" />
      </dero-row>
      <ng-content />
    </dero-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ScoreCardComponent {
  private readonly browser = inject(InAppBrowserUtils);

  readonly heading = input.required<string>();
  /** Ends in a blank. */
  readonly explanation = input.required<string>();
  /** Where the help centre's article on scores tells more. */
  readonly section = input.required<string>();

  protected learnMore(): void {
    this.browser.openUrl(helpCentre('pros/scores-and-reviews', this.section()));
  }
}
