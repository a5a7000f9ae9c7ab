/*
 * Holds the fixed texts of the introduction and the handlers that lead away from it. Two handlers
 * move forward within the app, to signing up or logging in, and the third opens the agreement
 * through the in-app browser helper. Nothing is loaded here and no field changes after
 * construction, which suits the OnPush change detection.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AppConfig } from '@/core/app-config';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { HeroPictureComponent } from './hero-picture-component';

/** What the application offers to pros, and the two ways in. */
@Component({
  selector: 'introduction-page',
  imports: [DeroUiComponentsModule, HeroPictureComponent, TopNavComponent],
  templateUrl: './introduction-page.html',
  styleUrl: './introduction-page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class IntroductionPage {
  private readonly inAppBrowserUtils = inject(InAppBrowserUtils);
  private readonly navController = inject(CustomNavController);

  /**
   * Has to stand above terms, whose initializer reads it twice; fields are initialized from top to
   * bottom.
   */
  protected readonly webName = AppConfig.WEB_NAME;
  protected readonly benefits = [
    { icon: 'people', header: 'Get New Clients', body: 'Great pros earn up to $200/day more.*' },
    {
      icon: 'calendar',
      header: 'Control Everything',
      body: 'Pick your schedule, area you serve, & services.',
    },
    {
      icon: 'cash',
      header: 'Save Time & Money',
      body: 'Let Clients book & pay online. Optimize driving & deductions.',
    },
    { icon: 'people', header: 'Delight Your Clients', body: 'Share To Do lists & receipts with Clients.' },
    { icon: 'timer', header: 'Fast, Easy, & Free', body: 'Get your 1st Client in as little as 2 days.**' },
  ];

  /**
   * The stars answer to those in benefits: one star ends the claim about daily earnings, two stars
   * the one about the first client in 2 days. Change a claim and its footnote together.
   */
  protected readonly footnotes = [
    '* Potential earnings from our marketing tools vary by your location, skill, settings, and more.',
    '** Using the app is free, but there are some paid features you will be notified of in advance.',
  ];
  /**
   * Breaks off after "agree to the " with a trailing space, so the template has to complete the
   * sentence.
   */
  protected readonly terms = `${this.webName} for Pros is for bona-fide professionals with their own business (sole proprietorships & new businesses are ok). By using the software you are a customer & absolutely in no way a ${this.webName} employee. This is not for you if you are a “gig worker” or looking for employment. We never employ home service workers, but may connect you with clients for your business. By signing up you agree to the `;

  /**
   * An arrow function in a field keeps its own this when it is handed on as a value, and it
   * returns the result of the navigation to its caller.
   */
  protected readonly createAccount = () => this.navController.navigateForward('create-account');

  protected readonly goToLogin = () => this.navController.navigateForward('login');

  protected openAgreement(): void {
    this.inAppBrowserUtils.openUrl(AppConfig.AGREEMENT_URL);
  }
}
