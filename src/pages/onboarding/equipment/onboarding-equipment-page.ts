import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { failureText } from '@/core/gateway/failure';
import { Logger } from '@/core/gateway/logger';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { Aws } from '@/core/media/aws';
import { Camera, equipmentOptions, type TakenPhoto } from '@/core/media/camera';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Certification } from '@/core/session/certification';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { FORM_HAS_ERRORS } from '../form-errors';
import { equipmentRecord } from './equipment-record';

/** The step in which the pro confirms their supplies and sends a photo of them for review. */
@Component({
  selector: 'equipment',
  imports: [DeroUiComponentsModule, LoadPlaceholderComponent, ReactiveFormsModule, TopNavComponent],
  templateUrl: './onboarding-equipment-page.html',
  styles: `
    img {
      display: block;
      width: 100%;
      height: auto;
      border-radius: var(--radius);
    }
    .preview {
      margin-top: var(--space-m);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OnboardingEquipmentPage extends Timeout {
  private readonly aws = inject(Aws);
  private readonly camera = inject(Camera);
  private readonly certification = inject(Certification);
  private readonly logger = inject(Logger);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);

  protected readonly supplies = new FormControl(false);
  protected readonly photo = signal<TakenPhoto | undefined>(undefined);
  protected readonly photoErrorMessage = signal('');
  private hkId?: number;

  protected readonly hasSupplies = toSignal(this.supplies.valueChanges);

  override ionViewWillEnter(): Promise<void> {
    this.submitted.set(false);
    this.errorMessage.set('');
    this.photo.set(undefined);
    return this.loadScreen(
      () => this.me.load(),
      ({ user }) => (this.hkId = user.id),
    );
  }

  protected readonly takeEquipmentPhoto = async () => {
    this.photoErrorMessage.set('');
    const photo = await this.camera.getPhoto(equipmentOptions);
    if (!photo?.base64String) {
      this.photoErrorMessage.set('No image selected');
    } else if (!(await isPngOrJpeg(photo))) {
      this.photoErrorMessage.set('Unable to save this filed type. Please upload a JPEG or PNG image.');
    } else {
      this.photo.set(photo);
    }
  };

  protected readonly save = () =>
    this.attempt(async () => {
      this.submitted.set(true);
      const photo = this.photo();
      if (!photo || !this.hasSupplies()) throw new Error(FORM_HAS_ERRORS);
      await this.send(photo).catch(this.logger.rethrow('equipment-photo')).catch(explainRefusedLocation);
      const result = {
        header: 'Equipment Submitted',
        body: 'Our Concierge will review and let you know if your equipment is approved within 12 hours.',
        buttonText: 'Ok',
        buttonRoute: 'new-clients',
      };
      await this.showResult(result);
    });

  protected goToWebCertification(): void {
    void this.navController.navigateForward('instant-certification');
  }

  @Loading()
  private async send({ base64String }: TakenPhoto): Promise<void> {
    const { Key } = await this.aws.uploadImageToS3(base64String, `equipment-photo/${this.hkId}`);
    await this.certification.finishStep('equipment_verification', { equipment: equipmentRecord(Key) });
  }
}

/** In a browser the camera reports every file of an unknown type as JPEG, so it must also decode. */
async function isPngOrJpeg({ format, dataUrl }: TakenPhoto): Promise<boolean> {
  if (!['png', 'jpeg'].includes(format)) return false;
  const image = new Image();
  image.src = dataUrl;
  return image.decode().then(
    () => true,
    () => false,
  );
}

/** The upload reads the position; iOS reports a denied location permission with this error code. */
function explainRefusedLocation(failure: unknown): never {
  if (!failureText(failure).includes('kCLErrorDomain error 1')) throw failure;
  throw new Error(
    'You have not granted the Dero app access to location services. Please grant the Dero app access to location services in your phone settings to submit this photo.',
  );
}
