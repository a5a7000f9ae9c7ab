/*
 * Leads the pro through one of two ways to prove who they are, chosen by the status handed in: a
 * selfie for the verified, the outside page for the others. The watch holds the latest identity
 * and the current step, and polls for a verdict. For a selfie the step goes from 1 to 2 while the
 * photo is taken and sent, then to 3, or back to 1. The parent learns through goToCheckIn that the
 * pro may go on.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
  output,
} from '@angular/core';
import { Concierge, type NewConciergeItem } from '@/api/concierge';
import type { IdentityCheck } from '@/api/identification-check';
import { Ruzurozoros } from '@/api/ruzurozoros';
import { IdentityStepsComponent } from '@/components/identity/identity-steps-component';
import { IdentityWatch } from '@/components/identity/identity-watch';
import { DoubtError } from '@/core/gateway/failure';
import { Logger } from '@/core/gateway/logger';
import { Sender } from '@/core/gateway/sender';
import { CommonUtils } from '@/core/loading/common-utils';
import { Aws } from '@/core/media/aws';
import { beforeAfterOptions, Camera } from '@/core/media/camera';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { dayjs } from '@/utils/date-provider';

const FACE_UNLOCK = {
  icon: 'camera',
  title: 'Face Unlock for Jobs.',
  subtitle: 'Unlock your jobs by taking a quick selfie.',
};
const FACE_UNLOCK_ISSUES: NewConciergeItem = {
  type: 'support.ruzurozoro_other',
  data: {
    subject: 'Face Unlock Issues',
    body: 'I am not able to take a photo of my face to unlock my jobs.',
    emails: [],
    attachments: [],
  },
};
const VERIFICATION = {
  icon: 'id-card',
  title: 'These jobs require a quick identification check.',
  subtitle: 'All you need is your drivers license.',
};

/**
 * Makes sure that it is the pro who checks in: on the outside verification page, or by a selfie when the
 * identity is verified already. Each entry of the screen begins it anew.
 */
@Component({
  selector: 'identification',
  imports: [DeroUiComponentsModule, IdentityStepsComponent],
  templateUrl: './identification-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IdentificationComponent implements OnInit {
  private readonly aws = inject(Aws);
  private readonly browser = inject(InAppBrowserUtils);
  private readonly camera = inject(Camera);
  private readonly common = inject(CommonUtils);
  private readonly concierge = inject(Concierge);
  private readonly logger = inject(Logger);
  private readonly me = inject(Me);
  private readonly ruzurozoros = inject(Ruzurozoros);
  private readonly sender = inject(Sender);

  /** As the screen found it; the polls bring newer ones. */
  readonly identity = input.required<IdentityCheck>();
  readonly goToCheckIn = output();

  protected readonly faceUnlock = FACE_UNLOCK;
  protected readonly verification = VERIFICATION;
  /**
   * Created per component, so the step and the polled identity start afresh with each new
   * instance.
   */
  protected readonly watch = new IdentityWatch();

  /**
   * Reads the input and not the watch, so a verdict that arrives by polling doesn't switch the pro
   * from the verification page to the selfie.
   */
  protected readonly isOnFaceUnlock = computed(() => this.identity().status === 'verified');

  /**
   * A required input can't be read before this hook; in the constructor Angular would throw.
   * Polling starts at once only if the watch regards the identity as open, for instance after the
   * pro comes back to a check already begun.
   */
  ngOnInit(): void {
    this.watch.latest.set(this.identity());
    if (this.watch.isOpen(this.identity())) this.watch.waitForVerdict();
  }

  protected readonly finish = () => this.goToCheckIn.emit();

  /** The button doesn't wait for it, so that the way past the selfie stays open. */
  protected readonly beginSelfie = () => void this.takeSelfie();

  /**
   * The page opens first, then the polling starts, so that the verdict is noticed when the pro
   * returns.
   */
  protected readonly getVerified = () => {
    this.goToVerificationPage();
    this.watch.waitForVerdict();
  };

  protected goToVerificationPage(): void {
    // Takes the address from the watch, as a poll may have brought a newer one. ngOnInit has
    // filled latest before a button can be tapped.
    this.browser.openUrl(this.watch.latest()!.redirect_url);
  }

  protected async reportFaceUnlockIssues(): Promise<void> {
    const overlay = await this.common.showLoading();
    try {
      // Goes through sendOnce with both a way to look the ticket up and a way to send it, so a
      // repeated tap after an unclear outcome needn't create a second ticket.
      await this.sender.sendOnce({
        name: 'face-unlock-ticket',
        form: '',
        content: FACE_UNLOCK_ISSUES,
        text: '',
        lookUp: (ticket) => this.concierge.findTickets(ticket),
        send: () => this.concierge.addConciergeItem(FACE_UNLOCK_ISSUES),
      });
      void this.common.showSuccess('Your issue has been reported. We will get back to you shortly.');
      // A reported issue lets the pro go on just as finish does. On failure nothing is emitted and
      // the pro stays here.
      this.goToCheckIn.emit();
    } catch (failure) {
      this.logger.error(failure);
      // A DoubtError brings its own wording, because the ticket may have arrived after all; "try
      // again" would be misleading there.
      void this.common.showError(
        failure instanceof DoubtError
          ? failure.message
          : 'There was an error reporting your issue. Please try again later.',
      );
    } finally {
      // Runs on success and failure alike, otherwise the loading overlay would keep covering the
      // screen.
      await overlay.dismiss();
    }
  }

  private async takeSelfie(): Promise<void> {
    // Step 2 covers the camera as well as the upload. Every way out of this method leaves it
    // again: no photo or a failure leads to 1, a recorded scan to 3.
    this.watch.step.set(2);
    try {
      const photo = await this.camera.getPhoto(beforeAfterOptions);
      // The camera has told the pro why.
      if (!photo) return this.watch.step.set(1);
      await this.sendSelfie(photo.base64String);
      this.watch.step.set(3);
    } catch (failure) {
      this.logger.error(failure);
      this.watch.step.set(1);
    }
  }

  private async sendSelfie(photo: string): Promise<void> {
    const userId = (await this.me.load()).user.id;
    const date = dayjs().format('YYYY-MM-DD');
    // One key per pro and day: for user 42 it is homekeepers/42/face-scans/ followed by the local
    // date. A second selfie on the same day uses the same key.
    const key = `homekeepers/${userId}/face-scans/${date}`;
    // The upload must come first, since the scan record needs the Location it returns. If it
    // fails, no record is created and takeSelfie goes back to step 1.
    const { Location } = await this.aws.uploadImageToS3(photo, key);
    await this.ruzurozoros.createFaceScan({
      photo_url: Location,
      type: 'photo',
      desc: `Face scan for homekeeper ${userId} at ${date}`,
    });
  }
}
