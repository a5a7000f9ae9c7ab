/*
 * Builds the menu from a fixed list of groups, filters it for limited accounts and runs the action
 * of the chosen entry. Whether the account is limited is read from the store on each entry into a
 * signal, and the computed `groups` follows it. Some entries do more than navigate: payouts and
 * quests first store a way back, and the payout settings first find out which screen applies.
 * Signing out is held back by a question when unsent work is left.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { BankInfo } from '@/api/bank-info';
import { BottomNavComponent } from '@/components/frame/bottom-nav/bottom-nav-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Events } from '@/core/bus/events';
import { actionFailureText } from '@/core/gateway/failure';
import { helpCentre } from '@/core/help-centre';
import { CommonUtils } from '@/core/loading/common-utils';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { LocalSettings } from '@/core/store/local-settings';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { UnsentWork } from '@/workflow/unsent-work';

/**
 * One line of the menu. The action is a function, so nothing happens until the entry is chosen.
 */
interface Entry {
  text: string;
  icon: string;
  /** Shown to a limited account too. */
  always?: boolean;
  action: () => unknown;
}

interface Group {
  /** A group without a header is a single entry, shown in the header's style. */
  header?: string;
  icon?: string;
  entries: Entry[];
}

/** The menu of everything beside the day's work, and the way out. */
@Component({
  selector: 'more',
  imports: [BottomNavComponent, DeroUiComponentsModule, TopNavComponent],
  templateUrl: './more-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class MorePage {
  private readonly bankInfo = inject(BankInfo);
  private readonly browser = inject(InAppBrowserUtils);
  private readonly common = inject(CommonUtils);
  private readonly dialogs = inject(Dialogs);
  private readonly events = inject(Events);
  private readonly localSettings = inject(LocalSettings);
  private readonly navController = inject(CustomNavController);
  private readonly store = inject(RodeDuvoruv);
  private readonly unsentWork = inject(UnsentWork);

  private readonly isLimitedAccount = signal(false);

  /**
   * Entries are filtered first and groups second, so no header is left without entries. A limited
   * account keeps four groups: Search, My Settings with Teams and Contact Info, Agreement
   * Management, and Help with its three entries. Payments, for one, has no entry marked `always`
   * and disappears whole.
   */
  protected readonly groups = computed(() =>
    this.buildMenu()
      .map((group) => ({ ...group, entries: group.entries.filter((entry) => this.isShown(entry)) }))
      .filter(({ entries }) => entries.length),
  );

  async ionViewWillEnter(): Promise<void> {
    // A missing value becomes false, which gives the full menu.
    this.isLimitedAccount.set(!!(await this.store.retrieve('isLimitedAccount')));
  }

  protected async signOut(): Promise<void> {
    // Shared by both ways out: called directly when no work is left, or by the dialog once the pro
    // confirms.
    const leave = async () => this.events.publish('auth:logout', { forced: false });
    try {
      // The `await` before `leave()` matters: without it a rejection would pass by the catch
      // below. If the check itself fails, the method shows the error and returns, because signing
      // out could then delete work without a warning.
      if (!(await this.unsentWork.isLeft())) return await leave();
    } catch (failure) {
      return this.common.showError(actionFailureText(failure), 10000);
    }
    await this.dialogs.ask(
      {
        title: 'Sign Out and Lose Work?',
        body: 'This device holds work that may not have been sent yet, such as to-dos, photos or payments. Signing out deletes it.',
        confirmText: 'Sign Out',
      },
      leave,
      () => {},
    );
  }

  private isShown({ always }: Entry): boolean {
    // With `always` set the entry is shown to everybody; otherwise it is shown only while the
    // account isn't limited.
    return !!always || !this.isLimitedAccount();
  }

  /**
   * Reads the account signal for one header and runs inside `groups`, so the whole list is built
   * anew when that signal changes.
   */
  private buildMenu(): Group[] {
    // Returns a function rather than navigating, because this is called while the menu is being
    // built.
    const goTo = (route: string) => () => this.navController.navigateForward(route);
    // These entries share one route and are told apart only by the `feature` parameter.
    const ask = (feature: string) => () =>
      this.navController.navigateForward('upcoming-feature', { feature });
    return [
      { entries: [{ text: 'Search', icon: 'search-circle', always: true, action: goTo('search') }] },
      {
        header: this.isLimitedAccount() ? 'My Settings' : 'My Business',
        icon: 'briefcase',
        entries: [
          { text: 'Bookable Hours', icon: 'calendar-outline', action: goTo('bookable-hours') },
          { text: 'My Website', icon: 'globe-outline', action: goTo('website') },
          { text: 'Teams', icon: 'people-outline', always: true, action: goTo('team') },
          {
            text: 'Contact Info',
            icon: 'chatbox-ellipses-outline',
            always: true,
            action: goTo('profile/contact'),
          },
          { text: 'Locations Served', icon: 'location-outline', action: goTo('profile/location') },
          { text: 'Services', icon: 'pricetags-outline', action: goTo('services') },
          { text: 'Compliance', icon: 'business-outline', action: goTo('active-in-community') },
        ],
      },
      {
        header: 'Payments',
        icon: 'card',
        entries: [
          { text: 'Payouts', icon: 'reload-circle-outline', action: () => this.goToPayouts() },
          { text: 'Payout Settings', icon: 'settings-outline', action: () => this.goToPayoutSettingsPage() },
          { text: 'Client Payment Settings', icon: 'card-outline', action: goTo('client-payment-settings') },
          { text: 'Past Weekly Job History', icon: 'time-outline', action: goTo('past-weekly-job-history') },
        ],
      },
      {
        header: 'Clients',
        icon: 'people',
        entries: [
          { text: 'Client List', icon: 'list-outline', action: goTo('clients') },
          { text: 'Reviews', icon: 'chatbubbles-outline', action: goTo('reviews') },
          { text: 'Scores', icon: 'bar-chart-outline', action: goTo('feedback') },
        ],
      },
      { entries: [{ text: 'Proposals', icon: 'document-text', action: goTo('proposals') }] },
      { entries: [{ text: 'Invoices', icon: 'documents', action: goTo('unpaid-jobs') }] },
      { entries: [{ text: 'Quests', icon: 'quest-mountain-fill', action: () => this.goToQuests() }] },
      {
        header: 'Reports',
        icon: 'analytics',
        entries: [
          { text: 'Mileage Tracking', icon: 'car-outline', action: goTo('mileage-tracking') },
          { text: 'Tax Center', icon: 'cash-outline', action: ask('tax_center') },
          { text: 'Accounting', icon: 'documents-outline', action: ask('accounting') },
          { text: 'Equipment Tracking', icon: 'briefcase-outline', action: ask('equipment') },
        ],
      },
      {
        header: 'Marketing',
        icon: 'bar-chart',
        entries: [
          { text: 'Email Marketing', icon: 'mail-outline', action: ask('email_marketing') },
          { text: 'Postcard Marketing', icon: 'newspaper-outline', action: ask('postcard_marketing') },
          { text: 'Local Service Ads', icon: 'navigate-circle-outline', action: ask('local_marketing') },
        ],
      },
      {
        entries: [
          {
            text: 'Clients from Dero Settings',
            icon: 'settings',
            action: goTo('clients-from-dero-settings'),
          },
        ],
      },
      {
        entries: [
          { text: 'Agreement Management', icon: 'terms', always: true, action: goTo('agreement-management') },
        ],
      },
      {
        header: 'Help',
        icon: 'help-circle',
        entries: [
          {
            text: 'Documentation',
            icon: 'information-circle-outline',
            always: true,
            action: () => this.browser.openUrl(helpCentre('pros')),
          },
          { text: 'Contact Support', icon: 'mail-outline', always: true, action: goTo('concierge') },
          { text: 'My Account', icon: 'person-outline', always: true, action: goTo('my-account') },
        ],
      },
    ];
  }

  private async goToPayouts(): Promise<void> {
    // Saved before the navigation, so that the route is already in the store when the next screen
    // opens.
    await this.store.save('payoutsBackRoute', 'more');
    await this.navController.navigateForward('payouts');
  }

  private async goToQuests(): Promise<void> {
    // Awaited for the same reason as in `goToPayouts`, but under a key of its own, so the two ways
    // back don't overwrite each other.
    await this.store.save('questsBackRoute', 'more');
    await this.navController.navigateForward('quests');
  }

  private async goToPayoutSettingsPage(): Promise<void> {
    const kept = this.localSettings.get('payoutSetting');
    // A setting kept on the device spares the request. Otherwise the first one from the server
    // counts, and an empty list gives undefined instead of an error.
    const setting = kept || (await this.bankInfo.getPayoutSettings())[0]?.value;
    // The request above can take a while. If the pro has gone to another page by then, navigating
    // now would pull them away from it.
    if (!this.navController.routerOutlet.shows(this)) return;
    // With a setting found the pro sees the existing settings; with none, the form to enter them.
    await this.navController.navigateForward(setting ? 'payout-settings' : 'edit-payout-settings');
  }
}
