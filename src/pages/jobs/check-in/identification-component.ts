import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  type OnDestroy,
  type OnInit,
  output,
  signal,
} from '@angular/core';
import { MatProgressBar } from '@angular/material/progress-bar';
import { Concierge } from '@/api/concierge';
import { IdentificationCheck, type IdentityCheck } from '@/api/identification-check';
import { Ruzurozoros } from '@/api/ruzurozoros';
import { Logger } from '@/core/gateway/logger';
import { CommonUtils } from '@/core/loading/common-utils';
import { Aws } from '@/core/media/aws';
import { beforeAfterOptions, Camera } from '@/core/media/camera';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { dayjs } from '@/utils/date-provider';

/** The middle step waits by itself. */
interface Step {
  icon: string;
  title: string;
  subtitle: string;
  buttonText?: string;
  action?: () => void;
}

const POLL_INTERVAL = 15000;

/**
 * Makes sure that it is the pro who checks in: on the outside verification page, or by a selfie when the
 * identity is verified already. Each entry of the screen begins it anew.
 */
@Component({
  selector: 'identification',
  imports: [DeroUiComponentsModule, MatProgressBar],
  templateUrl: './identification-component.html',
  styleUrl: './identification-component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IdentificationComponent implements OnInit, OnDestroy {
  private readonly aws = inject(Aws);
  private readonly browser = inject(InAppBrowserUtils);
  private readonly camera = inject(Camera);
  private readonly common = inject(CommonUtils);
  private readonly concierge = inject(Concierge);
  private readonly identificationCheck = inject(IdentificationCheck);
  private readonly logger = inject(Logger);
  private readonly me = inject(Me);
  private readonly ruzurozoros = inject(Ruzurozoros);

  /** As the screen found it; the polls bring newer ones. */
  readonly identity = input.required<IdentityCheck>();
  readonly goToCheckIn = output();

  private readonly latest = linkedSignal(() => this.identity());
  protected readonly step = signal<1 | 2 | 3>(1);
  private poll?: ReturnType<typeof setInterval>;

  protected readonly isOnFaceUnlock = computed(() => this.identity().status === 'verified');
  protected readonly identificationError = computed(() => this.latest().last_error_message);
  protected readonly currentStep = computed(() => this.steps()[this.step() - 1]);

  private readonly steps = computed((): Step[] => [
    this.isOnFaceUnlock()
      ? {
          icon: 'camera',
          title: 'Face Unlock for Jobs.',
          subtitle: 'Unlock your jobs by taking a quick selfie.',
          buttonText: 'Take Selfie',
          // The button doesn't wait for it, so that the way past the selfie stays open.
          action: () => void this.takeSelfie(),
        }
      : {
          icon: 'id-card',
          title: 'These jobs require a quick identification check.',
          subtitle: 'All you need is your drivers license.',
          buttonText: 'Get Verified',
          action: () => this.getVerified(),
        },
    {
      icon: 'finger-print',
      title: 'Identification in progress',
      subtitle: 'This typically takes less than 1 minute.',
    },
    {
      icon: 'shield-checkmark',
      title: 'Verification Completed!',
      subtitle: 'Your identity has been succesfully verified.',
      buttonText: 'Go to Check In',
      action: () => this.goToCheckIn.emit(),
    },
  ]);

  ngOnInit(): void {
    const { status, last_error_message } = this.identity();
    if (!this.isOnFaceUnlock() && (last_error_message || status === 'processing')) this.waitForVerification();
  }

  ngOnDestroy(): void {
    clearInterval(this.poll);
  }

  protected goToVerificationPage(): void {
    this.browser.openUrl(this.latest().redirect_url);
  }

  protected async reportFaceUnlockIssues(): Promise<void> {
    const overlay = await this.common.showLoading();
    try {
      await this.concierge.addConciergeItem({
        type: 'support.ruzurozoro_other',
        data: {
          subject: 'Face Unlock Issues',
          body: 'I am not able to take a photo of my face to unlock my jobs.',
          emails: [],
          attachments: [],
        },
      });
      void this.common.showSuccess('Your issue has been reported. We will get back to you shortly.');
      this.goToCheckIn.emit();
    } catch (failure) {
      this.logger.error(failure);
      void this.common.showError('There was an error reporting your issue. Please try again later.');
    } finally {
      await overlay.dismiss();
    }
  }

  private getVerified(): void {
    this.goToVerificationPage();
    this.waitForVerification();
  }

  private async takeSelfie(): Promise<void> {
    this.step.set(2);
    try {
      const photo = await this.camera.getPhoto(beforeAfterOptions);
      // The camera has told the pro why.
      if (!photo) return this.step.set(1);
      await this.sendSelfie(photo.base64String);
      this.step.set(3);
    } catch (failure) {
      this.logger.error(failure);
      this.step.set(1);
    }
  }

  private async sendSelfie(photo: string): Promise<void> {
    const userId = (await this.me.load()).user.id;
    const date = dayjs().format('YYYY-MM-DD');
    const key = `homekeepers/${userId}/face-scans/${date}`;
    const { Location } = await this.aws.uploadImageToS3(photo, key);
    await this.ruzurozoros.createFaceScan({
      photo_url: Location,
      type: 'photo',
      desc: `Face scan for homekeeper ${userId} at ${date}`,
    });
  }

  private waitForVerification(): void {
    this.step.set(2);
    const ask = () => this.checkVerification().catch((failure) => this.logger.error(failure));
    this.poll = setInterval(ask, POLL_INTERVAL);
    void ask();
  }

  private async checkVerification(): Promise<void> {
    this.latest.set(await this.identificationCheck.getIdentityCheck());
    if (this.latest().status !== 'verified') return;
    clearInterval(this.poll);
    this.step.set(3);
  }
}
