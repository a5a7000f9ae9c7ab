/*
 * Loads the home behind a shared link on each entry and derives the map items from its data.
 * Before the link is read, entry deals with what CompletionRequests holds for the same uuid.
 * Finishing the list is left to the to-do component in the page's own view, which this class
 * reaches through a view query.
 */
import { ChangeDetectionStrategy, Component, computed, inject, viewChild } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AccessCardComponent } from '@/components/job/access-card/access-card-component';
import { ParkingCardComponent } from '@/components/job/parking-card/parking-card-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { SlideOrButtonComponent } from '@/components/on-site/slide-or-button/slide-or-button-component';
import { ToDosComponent } from '@/components/on-site/to-dos/to-dos-component';
import { Loading } from '@/core/loading/loading';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { CompletionRequests } from '@/workflow/completion-requests';
import { FinishControl } from '@/workflow/finish-control';
import { sharedListContext } from '@/workflow/to-do-context';
import { LinkGreetingComponent } from '../link-greeting-component';
import { LinkScreen } from '../link-screen';
import { getMapItems } from './map-items';
import { PropertyMapComponent } from './property-map-component';

/** The to-do list of a home for whoever holds its link. The work stays on the device until it is finished. */
@Component({
  selector: 'shared-to-do-list-page',
  imports: [
    AccessCardComponent,
    DeroUiComponentsModule,
    LinkGreetingComponent,
    LoadPlaceholderComponent,
    ParkingCardComponent,
    PropertyMapComponent,
    SlideOrButtonComponent,
    ToDosComponent,
    TopNavComponent,
  ],
  templateUrl: './shared-to-do-list-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SharedToDoListPage extends LinkScreen {
  private readonly finishControl = inject(FinishControl);
  private readonly requests = inject(CompletionRequests);

  /**
   * A required query throws when it is read while the view has no such component, so read it only
   * once the list is on the screen.
   */
  private readonly toDos = viewChild.required(ToDosComponent);
  protected readonly didStartJob = this.finishControl.didStartJob;

  protected readonly sliderText = computed(() =>
    this.finishControl.getSliderText(sharedListContext(this.uuid)),
  );
  /**
   * Only the first render is used. Without one, getMapItems receives undefined and gives an empty
   * list.
   */
  protected readonly mapItems = computed(() =>
    getMapItems(this.data().address.address_map_renders?.[0]?.render_data),
  );

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // The screen can be entered more than once, so the message of an earlier entry has to go
    // first.
    this.errorMessage.set('');
    return this.loadScreen(
      async () => {
        // Awaited, so the link is read only after this has finished. If it fails, the link isn't
        // read and the load fails.
        await this.requests.endAcceptedList(this.uuid);
        // Not awaited: reading the link doesn't wait for the kept issues. The catch logs their
        // failure, which would otherwise be an unhandled rejection, and the load goes on.
        this.requests.sendKeptIssues(this.uuid).catch((failure) => this.logger.error(failure));
        return this.readLink();
      },
      (link) => this.link.set(link),
    );
  }

  /**
   * The query is read inside the callback, thus when the list is being finished and not when the
   * page is created.
   */
  protected readonly completeList = () => this.attempt(() => this.toDos().completeList());
}
