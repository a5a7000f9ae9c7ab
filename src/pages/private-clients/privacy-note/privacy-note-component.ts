import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { helpCentre } from '@/core/help-centre';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The promise that what the pro enters stays the pro's own, with the link to its help article. */
@Component({
  selector: 'privacy-note',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-text [body]="text()" />
    <dero-text body="Learn More" (action)="learnMore()" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PrivacyNoteComponent {
  private readonly browser = inject(InAppBrowserUtils);

  readonly text = input('Your data will be kept private and your Clients will remain your Clients. ');

  protected learnMore(): void {
    this.browser.openUrl(helpCentre('pros/manage-private-clients', 'what-are-my-private-clients'));
  }
}
