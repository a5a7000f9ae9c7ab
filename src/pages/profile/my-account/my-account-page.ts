/*
 * Offers a single card button that opens the configured account deletion address through the
 * in-app browser helper. The page itself deletes nothing and keeps no state. Its back button is
 * given the menu as a fixed target.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AppConfig } from '@/core/app-config';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Leads to the form that asks for the deletion of the pro's account. */
@Component({
  selector: 'my-account',
  imports: [DeroUiComponentsModule, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="My Account" canGoBack customBack="more" />
      <dero-wrapper>
        <dero-card>
          <dero-card-button (action)="deleteAccount()">
            <dero-row>
              <dero-image class="body-size" src="icons/trash-outline.svg" />
              <dero-text body="Delete My Account" />
            </dero-row>
          </dero-card-button>
        </dero-card>
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class MyAccountPage {
  private readonly browser = inject(InAppBrowserUtils);

  protected deleteAccount(): void {
    // The address comes from the app's configuration, so it can change without touching this page.
    // The promise is dropped on purpose, as nothing here depends on the browser having opened.
    void this.browser.openUrl(AppConfig.ACCOUNT_DELETION_URL);
  }
}
