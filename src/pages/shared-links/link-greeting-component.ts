import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { helpCentre } from '@/core/help-centre';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Tells somebody who has never heard of us where the link comes from. */
@Component({
  selector: 'link-greeting',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-row align="center">
      <dero-text [body]="client()" [translate]="false" />
      <dero-text body=" uses Dero to manage their home service jobs. " />
      <dero-text body="Learn More" (action)="goToLearnMore()" />
    </dero-row>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LinkGreetingComponent {
  private readonly browser = inject(InAppBrowserUtils);

  readonly client = input.required<string>();
  /** Of the help centre. */
  readonly article = input.required<string>();

  protected goToLearnMore(): void {
    this.browser.openUrl(helpCentre(this.article()));
  }
}
