import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { TelephonePipe } from '@/pipes/telephone-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The pro who makes a proposal. */
export interface Sender {
  proName: string;
  proPhoneNumber: string;
  proEmail: string;
}

export async function readSender(store: RodeDuvoruv): Promise<Sender> {
  return {
    proName: (await store.retrieve('hk_name')) ?? '',
    proPhoneNumber: (await store.retrieve('hk_phone_number')) ?? '',
    proEmail: (await store.retrieve('hk_email')) ?? '',
  };
}

/** A proposal as the client sees it. */
@Component({
  selector: 'proposal-sheet',
  imports: [DeroCurrencyPipe, DeroDatePipe, DeroUiComponentsModule, TelephonePipe, TitleCasePipe],
  templateUrl: './proposal-sheet-component.html',
  styles: `
    .recipient {
      margin: 0 calc(-1 * var(--space-m));
      padding: var(--space-s) var(--space-m) var(--space-xs);
      background: var(--tint);
    }
    .line {
      display: flex;
      gap: var(--space-s);
      justify-content: space-between;

      > :last-child {
        flex: none;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProposalSheetComponent {
  readonly sender = input.required<Sender>();
  readonly clientName = input.required<string>();
  readonly clientEmail = input<string | null>();
  /** In ISO 8601. */
  readonly sentAt = input.required<string>();
  /** Empty leaves the row out. */
  readonly validAt = input.required<string>();
  readonly serviceName = input.required<string>();
  /** In cents. */
  readonly price = input.required<number>();
  readonly description = input.required<string>();
}
