import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { type SharedLink, SharedLinksProvider } from '@/api/shared-links-provider';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { TelephonePipe } from '@/pipes/telephone-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { setEnabled } from '@/utils/set-enabled';

/** Calls or texts a link's client: at their own number, or for a marketplace job through a temporary one. */
@Component({
  selector: 'shared-contact-client-page',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TelephonePipe, TopNavComponent],
  templateUrl: './shared-contact-client-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SharedContactClientPage extends Timeout {
  private readonly navController = inject(CustomNavController);
  private readonly sharedLinks = inject(SharedLinksProvider);

  protected readonly form = inject(NonNullableFormBuilder).group({ phone: ['', Validators.required] });
  private readonly link = signal<SharedLink | null>(null);

  private readonly data = computed(() => this.link()?.shared_link_data);
  protected readonly customer = computed(() => this.data()?.customer);
  protected readonly isPrivate = computed(() => !this.data()?.job || !!this.data()?.job?.is_private);
  protected readonly proPhone = computed(() => this.data()?.homekeepers?.[0]?.phone);
  protected readonly proNeedsPhone = computed(() => !this.isPrivate() && !this.proPhone());

  override ionViewWillEnter(): void {
    this.link.set(this.navController.getParam('shared-contact-client', 'data'));
    setEnabled(this.form, this.proNeedsPhone());
  }

  protected readonly call = () => this.contact('tel');

  protected readonly text = () => this.contact('sms');

  private contact(kind: 'tel' | 'sms'): Promise<void> {
    return this.submit(this.form, async () => {
      const number = this.isPrivate() ? this.customer()!.phone_number : await this.getGatewayNumber();
      // Without a message, the error row shows its general text.
      if (!number) throw new Error();
      if (this.isActive) location.href = `${kind}:${number}`;
    });
  }

  private async getGatewayNumber(): Promise<string | null | undefined> {
    const answer = await this.sharedLinks.updateSharedLink(this.link()!.uuid, {
      action: 'start_communication',
      ...(this.proNeedsPhone() && { phone_number: this.form.getRawValue().phone }),
    });
    return answer.shared_link_data?.gateway_phone;
  }
}
