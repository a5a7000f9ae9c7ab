import { ChangeDetectionStrategy, Component, computed, inject, viewChild } from '@angular/core';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AccessCardComponent } from '@/components/job/access-card/access-card-component';
import { AddressCardComponent } from '@/components/job/address-card/address-card-component';
import { JobNoteComponent } from '@/components/job/job-note/job-note-component';
import { ParkingCardComponent } from '@/components/job/parking-card/parking-card-component';
import { RentalCardComponent } from '@/components/job/rental-card/rental-card-component';
import { SameDayCheckInComponent } from '@/components/job/same-day-check-in/same-day-check-in-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { SlideOrButtonComponent } from '@/components/on-site/slide-or-button/slide-or-button-component';
import { ToDosComponent } from '@/components/on-site/to-dos/to-dos-component';
import { actionFailureText } from '@/core/gateway/failure';
import { Loading } from '@/core/loading/loading';
import { Dialogs } from '@/core/navigation/dialogs';
import { LocalSettings } from '@/core/store/local-settings';
import { TitleWordsPipe } from '@/pipes/title-words-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { type Markup, markup } from '@/utils/markup';
import { sameDayGuests } from '@/utils/reservations';
import { FinishControl } from '@/workflow/finish-control';
import { sharedJobContext } from '@/workflow/to-do-context';
import { LinkGreetingComponent } from '../link-greeting-component';
import { LinkScreen } from '../link-screen';
import { SharedJobCardComponent } from './shared-job-card-component';

const STATUS_LINES: Partial<Record<string, Markup>> = {
  on_the_way: markup`Client was told you are <b>on the way</b>.`,
  arrived_at_home: markup`Client was told you have <b>arrived</b>.`,
  start: markup`Client was told you have <b>started the job</b>.`,
};

/** One job for whoever holds its link, signed in or not: from setting out to finishing. */
@Component({
  selector: 'shared-job-page',
  imports: [
    AccessCardComponent,
    AddressCardComponent,
    DeroUiComponentsModule,
    JobNoteComponent,
    LinkGreetingComponent,
    LoadPlaceholderComponent,
    ParkingCardComponent,
    RentalCardComponent,
    SameDayCheckInComponent,
    SharedJobCardComponent,
    SlideOrButtonComponent,
    TitleWordsPipe,
    TitledCardComponent,
    ToDosComponent,
    TopNavComponent,
  ],
  templateUrl: './shared-job-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SharedJobPage extends LinkScreen {
  private readonly dialogs = inject(Dialogs);
  private readonly finishControl = inject(FinishControl);
  private readonly localSettings = inject(LocalSettings);

  private readonly toDos = viewChild.required(ToDosComponent);

  /** The link of a to-do list has none. */
  protected readonly job = computed(() => this.link()?.shared_link_data?.job);
  private readonly lastMoment = computed(
    () => this.localSettings.get(`sharedJob/${this.uuid}/last-moment`) ?? '',
  );
  protected readonly statusLine = computed(() => STATUS_LINES[this.lastMoment()]);
  protected readonly sliderText = computed(() =>
    this.finishControl.getSliderText(sharedJobContext(this.link()!)),
  );
  protected readonly showsParking = computed(() => this.job()!.is_private || !!this.lastMoment());
  protected readonly showsAccess = computed(
    () => this.job()!.is_private || !['', 'on_the_way'].includes(this.lastMoment()),
  );
  protected readonly hasAccount = computed(() => this.data().homekeepers?.[0]?.state === 'active');
  protected readonly sameDayGuests = computed(() =>
    sameDayGuests(this.data().guest_reservation_data, this.job()!.date),
  );
  protected readonly addressLine = computed(() => {
    const { address, address_name } = this.data().address;
    return address_name ? `${address} - ${address_name}` : address;
  });

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    this.errorMessage.set('');
    return this.loadScreen(
      () => this.readLink().catch(() => undefined),
      (link) => this.link.set(link),
    );
  }

  protected readonly completeList = () =>
    this.attempt(async () => {
      const before = this.lastMoment();
      try {
        await this.toDos().completeList();
      } catch (failure) {
        // A step that is recorded is sent again by itself.
        if (this.lastMoment() === before) throw failure;
        this.logger.error(failure);
      }
    });

  protected goToIntroduction(): void {
    void this.navController.navigateForward('introduction');
  }

  protected askToLogIn(): Promise<void> {
    return this.dialogs.showResultDialog({
      header: 'Please Log In',
      body: 'You must be logged into the Dero Pro app to use this feature.',
      buttonText: 'Go Back',
      // Closing the notice is enough: the link's screen lies below it.
      customAction: () => {},
      secondButtonText: 'Log In',
      secondCustomAction: () => this.goToIntroduction(),
    });
  }

  protected cancelJob(): Promise<void> {
    return this.dialogs.ask(
      {
        title: 'Cancel Job?',
        body: `We will notify ${this.data().customer.first_name || 'the client'}`,
        confirmText: 'Cancel Job',
      },
      () =>
        this.sharedLinks.updateSharedLink(this.uuid, { action: 'cancel_job' }).catch((failure) => {
          this.errorMessage.set(actionFailureText(failure));
          throw failure;
        }),
      { header: 'Job Cancelled', body: '', buttonText: 'Ok', buttonRoute: 'introduction' },
    );
  }
}
