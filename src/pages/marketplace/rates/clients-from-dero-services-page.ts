/*
 * Lets the pro type a regular rate and a discount for new clients, and passes them on to the
 * preview. On entry the service and both amounts come from the store and fill the form; the
 * signals then derive the whole-dollar figures from what is typed. `previewChange` checks the
 * discount and, for a raise, the history of changes, then stores the amounts before it opens the
 * preview. The `stored` copy ties the two together: it decides whether typed text survives a
 * return and what counts as a raise.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { MySchedule } from '@/api/my-schedule';
import type { TeamService } from '@/api/team';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Loading } from '@/core/loading/loading';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { priceText, readPrice } from '@/utils/money';
import { ServiceCardComponent } from '../service-card-component';
import { isRaiseAllowed } from './raise-limit';

/**
 * Cents are cut off, not rounded: 4599 cents give 45. Text that can't be read as a price counts as
 * 0.
 */
const wholeDollars = (text: string | undefined): number => Math.trunc((readPrice(text) ?? 0) / 100);

/**
 * Compares with null so that a price of 0 is still shown, and only an unreadable or missing one
 * leaves the field empty.
 */
function fieldText(dollars: string | undefined): string {
  const cents = readPrice(dollars);
  return cents === null ? '' : priceText(cents);
}

/** Edits what marketplace clients pay for one service, in whole dollars. The preview sends the change. */
@Component({
  selector: 'clients-from-dero-services',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, ServiceCardComponent, TopNavComponent],
  templateUrl: './clients-from-dero-services-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ClientsFromDeroServicesPage {
  private readonly dialogs = inject(Dialogs);
  private readonly mySchedule = inject(MySchedule);
  private readonly navController = inject(CustomNavController);
  private readonly store = inject(RodeDuvoruv);

  protected readonly form = inject(NonNullableFormBuilder).group({ repeatRate: '', discount: '' });
  /**
   * Undefined until the form first changes, so the amounts below start at 0. `setValue` on entry
   * also emits, which brings them up to date.
   */
  private readonly typed = toSignal(this.form.valueChanges);
  protected readonly teamService = signal<TeamService | undefined>(undefined);
  /** The amounts as this screen last read or stored them. */
  private stored: { repeatRate?: string; discount?: string } = {};

  protected readonly repeatRate = computed(() => wholeDollars(this.typed()?.repeatRate));
  private readonly discount = computed(() => wholeDollars(this.typed()?.discount));
  protected readonly newClientRate = computed(() => this.repeatRate() - this.discount());
  /**
   * A discount of 50 on a rate of 45 leaves -5 and blocks the preview; a discount equal to the
   * rate leaves 0 and passes.
   */
  protected readonly discountError = computed(() => this.newClientRate() < 0);

  /** This instance may be reused for another service, so typed amounts stay only while the stored values are unchanged. */
  @Loading()
  async ionViewWillEnter(): Promise<void> {
    const [service, repeatRate, discount] = await Promise.all([
      this.store.retrieve('teamService'),
      this.store.retrieve('repeatRate'),
      this.store.retrieve('discount'),
    ]);
    // The page can't work without a stored service, so it gives way to the list of services.
    if (!service) {
      await this.navController.navigateRoot('services', undefined, { replaceUrl: true });
      return;
    }
    const { stored } = this;
    if (
      service.id === this.teamService()?.id &&
      repeatRate === stored.repeatRate &&
      discount === stored.discount
    )
      return;
    // Kept as the raw strings from the store, because the next entry compares them with what it
    // reads then.
    this.stored = { repeatRate, discount };
    this.form.setValue({ repeatRate: fieldText(repeatRate), discount: fieldText(discount) });
    this.teamService.set(service);
  }

  protected readonly previewChange = async (): Promise<unknown> => {
    if (this.discountError()) return;
    const teamService = this.teamService()!;
    // Taken before the first wait, so typing in the meantime can't change what is checked, stored
    // and sent.
    const [rate, discount] = [this.repeatRate(), this.discount()];
    // Compared in whole dollars: 45.99 typed over a stored 45 is no raise. Only a raise costs the
    // request for the history.
    const isRaise = rate > wholeDollars(this.stored.repeatRate);
    const isAllowed =
      !isRaise || isRaiseAllowed(await this.mySchedule.fetchScheduleChangeHistory(), teamService.name);
    // The pro may have left during that request; then nothing is stored and no screen is opened.
    if (!this.navController.routerOutlet.shows(this)) return;
    if (!isAllowed) {
      return this.dialogs.pushResult({
        header: 'Unable to Change Rates',
        body: 'You’ve exceeded the number of times you can edit this in a period, please wait and try again later. It’s unusual to increase rates more than 1x per year. Speak with the Concierge if you need help.',
        buttonText: 'Ok',
        buttonRoute: 'service',
      });
    }
    await this.store.save('repeatRate', String(rate));
    await this.store.save('discount', String(discount));
    // Must match the strings just saved. On the way back from the preview the entry then finds
    // nothing changed and keeps the form as typed.
    this.stored = { repeatRate: String(rate), discount: String(discount) };
    return this.navController.navigateForward('clients-from-dero-services/preview-change', {
      teamService,
      discount,
      payload: {
        team_service_id: teamService.id,
        repeat_rate: rate,
        proposal_ids_to_force_update: [],
        new_rate: rate - discount,
      },
    });
  };
}
