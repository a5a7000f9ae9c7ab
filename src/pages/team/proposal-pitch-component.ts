/*
 * Shows one sentence about proposals with a link behind it that opens the help article in the
 * in-app browser. The component holds no state, so it can stand on several screens.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { helpCentre } from '@/core/help-centre';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** A line on what proposals are for, with the link to their help article. */
@Component({
  selector: 'proposal-pitch',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-row align="center">
      <dero-text [body]="text()" />
      <dero-text actionBody="Learn More" (action)="learnMore()" />
    </dero-row>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProposalPitchComponent {
  private readonly browser = inject(InAppBrowserUtils);

  /**
   * A host may replace the sentence; the link and its label stay the same.
   */
  readonly text = input('Email a beautiful proposal to your Client so they can agree with 1 tap. ');

  protected learnMore(): void {
    this.browser.openUrl(helpCentre('pros/proposals'));
  }
}
