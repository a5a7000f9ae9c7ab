/*
 * Lists the updates that the parent binds and turns a tap on one into server calls, with a browser
 * window or a navigation where the update has a page. The template picks the card by
 * `action_type`: `link_to_page` leads to `goToUpdatePage`, `dismissable` to `dismissUpdate`, and
 * other types get a plain card without an action. Both handlers track the tap before they dismiss
 * anything. `updates` is a model, so a parent that binds it two-way also receives the list they
 * shorten or reload.
 */
import { ChangeDetectionStrategy, Component, ElementRef, inject, model } from '@angular/core';
import { type DashboardUpdate, Updates } from '@/api/updates';
import { EmptyListComponent } from '@/components/cards/empty-list/empty-list-component';
import { LinkCardComponent } from '@/components/cards/link-card/link-card-component';
import { PassingMessage } from '@/components/loading/passing-message';
import { Loading } from '@/core/loading/loading';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The news about the pro's work, each of which leads somewhere or only goes away. */
@Component({
  selector: 'dashboard-updates',
  imports: [DeroUiComponentsModule, EmptyListComponent, LinkCardComponent],
  template: `
    <dero-text header="Updates" />
    @if (!updates().length) {
      <empty-list icon="alert-circle"><dero-text helper="No updates right now." /></empty-list>
    }
    <dero-error-message [text]="updateError.text()" />
    @for (update of updates(); track update.id) {
      @switch (update.action_type) {
        @case ('link_to_page') {
          <link-card icon="alert-circle" [heading]="update.title" (action)="goToUpdatePage(update)">
            <dero-text [body]="{ markup: update.text }" />
          </link-card>
        }
        @case ('dismissable') {
          <link-card
            icon="alert-circle"
            endIcon="icons/close-circle-grey.svg"
            [heading]="update.title"
            (action)="dismissUpdate(update.id)"
          >
            <dero-text [body]="{ markup: update.text }" />
          </link-card>
        }
        @default {
          <dero-card />
        }
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-m);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DashboardUpdatesComponent {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly hostElement = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly navController = inject(CustomNavController);
  private readonly service = inject(Updates);

  readonly updates = model.required<DashboardUpdate[]>();

  protected readonly updateError = new PassingMessage();

  /** A request that fails ends it there. */
  @Loading()
  protected async goToUpdatePage(update: DashboardUpdate): Promise<void> {
    const { id, type, data } = update;
    const page = this.service.getUpdatePage(type, data);
    // Articles go to the browser, other pages through the router. The `page!` below relies on
    // `getUpdatePage` having a page for this type.
    const isArticle = type === 'approved_for_credit_cards';
    // Browsers open a window only within the tap, not after a request.
    if (isArticle) this.browser.openUrl(page!);
    await this.service.trackUpdateAction(id);
    // The wish for a job stays until the pro has answered it.
    if (page !== undefined && page !== 'accept-reject-job') {
      await this.service.dismissUpdate(id);
      // The match is by object, not by id. If the parent has put newly read objects into the list
      // during the requests, nothing matches and that list keeps its entries.
      this.updates.update((updates) => updates.filter((other) => other !== update));
    }

    // An update without a page has been tracked but not dismissed, so it stays in the list while
    // the message shows.
    if (page === undefined) {
      this.updateError.show(
        'You are on an older version of the app.  Please download the latest version to view this update.',
      );
    } else if (!isArticle && this.navController.routerOutlet.holds(this.hostElement)) {
      // The pro can leave the screen while the requests run, so this waits until the outlet has
      // confirmed that it still holds this element. The update goes along as the parameter of the
      // page.
      await this.navController.navigateUnchecked(page, update);
    }
  }

  @Loading()
  protected async dismissUpdate(id: number): Promise<void> {
    await this.service.trackUpdateAction(id);
    await this.service.dismissUpdate(id);
    // The list is read anew instead of filtered, so it also picks up what changed on the server.
    // If one of the three calls fails, the old list stays.
    this.updates.set(await this.service.getUpdates());
  }
}
