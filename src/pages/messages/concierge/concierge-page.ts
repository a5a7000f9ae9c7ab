/*
 * Lists the pro's support tickets and disputes and leads to the screen of each, or to the one for
 * getting help. Entering the screen fetches the list into a signal. The three ways out share one
 * private method, which stores the pro's details before it navigates. Tickets and disputes are
 * passed along under the path of their screen, so that it needn't fetch them again.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import {
  Concierge,
  type ConciergeItem,
  type DisputeItem,
  type DisputeType,
  isDispute,
  type SupportItem,
} from '@/api/concierge';
import { LinkCardComponent } from '@/components/cards/link-card/link-card-component';
import { BottomNavComponent } from '@/components/frame/bottom-nav/bottom-nav-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { SupportItemComponent } from '@/components/messages/support-item/support-item-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { type Markup, markup } from '@/utils/markup';
import { WindowService } from '@/utils/window-service';

/** The pro's support tickets and disputes, and the way to a new ticket. */
@Component({
  selector: 'concierge',
  imports: [
    BottomNavComponent,
    DeroUiComponentsModule,
    LinkCardComponent,
    LoadPlaceholderComponent,
    SupportItemComponent,
    TopNavComponent,
  ],
  templateUrl: './concierge-page.html',
  styles: `
    /* The end of the last card can be scrolled clear of the floating button. */
    @media (max-width: 884px) {
      dero-card {
        margin-bottom: calc(var(--touch) + 2 * var(--space-m));
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ConciergePage extends Timeout {
  private readonly concierge = inject(Concierge);
  private readonly navController = inject(CustomNavController);
  /**
   * The signal itself is taken from the service, not its current value, so the layout follows when
   * the window is resized.
   */
  protected readonly isDesktopRes = inject(WindowService).isDesktopRes;

  protected readonly items = signal<ConciergeItem[]>([]);
  /**
   * Lets the template tell the two kinds of items apart, which also narrows their type for the two
   * methods that open them.
   */
  protected readonly isDispute = isDispute;
  /**
   * One status for each dispute type, enforced by the Record. `markup` is a template tag, so the
   * texts come as Markup values instead of plain strings that would show their tags.
   */
  protected readonly disputeStatus: Record<DisputeType, Markup> = {
    'dispute.ruzurozoro_dispute_initiated': markup`<b><i>Waiting on You</i></b>`,
    'dispute.ruzurozoro_dispute_counter_waiting': markup`<i>Waiting on Client</i>`,
    'dispute.ruzurozoro_dispute_lost': markup`<i>Dispute Closed</i>`,
  };

  @Loading({ behind: true })
  override ionViewWillEnter(): Promise<void> {
    // Items are set only after the request succeeds, and as a whole, so a new visit replaces the
    // list and doesn't append to it.
    return this.loadScreen(
      () => this.concierge.getConciergeItems(),
      (items) => this.items.set(items),
    );
  }

  /**
   * The item goes along as a parameter and its id in the path: the screen reads the first and
   * falls back to the second.
   */
  protected goToConciergeMessage(item: SupportItem): Promise<void> {
    return this.open(() => this.navController.navigateForward(`concierge-message/${item.id}`, { item }));
  }

  protected goToDispute(item: DisputeItem): Promise<void> {
    return this.open(() => this.navController.navigateForward(`dispute-resolution/${item.id}`, { item }));
  }

  protected getHelp(): Promise<void> {
    return this.open(() => this.navController.navigateForward('get-help'));
  }

  /** The screens behind this one name the e-mail to which the Concierge replies. */
  @Loading()
  private open(navigate: () => Promise<boolean>): Promise<void> {
    // The order matters: the next screen reads the stored details, so they are awaited first. If
    // storing them fails, the error goes to `attempt` and no navigation takes place.
    return this.attempt(async () => {
      await this.concierge.setProInfo();
      // Storing may take a while, and a pro who has left in the meantime mustn't be moved to
      // another screen by an old tap.
      if (this.isActive) await navigate();
    });
  }
}
