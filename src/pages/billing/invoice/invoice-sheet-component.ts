import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, input, signal } from '@angular/core';
import type { PrivateJobItem } from '@/api/private-client';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { TelephonePipe } from '@/pipes/telephone-pipe';
import { TimePipe } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** One job on an invoice. */
export interface InvoiceRow extends Pick<PrivateJobItem, 'date' | 'start_time'> {
  service: string;
  price: string;
  address?: PrivateJobItem['address'] | null;
  duration?: string;
}

/** An invoice as the client reads it, before and after it is sent. */
@Component({
  selector: 'invoice-sheet',
  imports: [DeroCurrencyPipe, DeroDatePipe, DeroUiComponentsModule, TelephonePipe, TimePipe, TitleCasePipe],
  templateUrl: './invoice-sheet-component.html',
  styleUrl: './invoice-sheet-component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InvoiceSheetComponent {
  private readonly store = inject(RodeDuvoruv);

  readonly to = input.required<string>();
  readonly sentAt = input.required<string | Date>();
  readonly rows = input.required<InvoiceRow[]>();
  /** Cents; a paid invoice shows none. */
  readonly amounts = input.required<{ creditsApplied: number; totalOwed: number } | null>();

  protected readonly pro = signal<{ name?: string; email?: string; phone?: string }>({});

  constructor() {
    const keys = ['hk_name', 'hk_email', 'hk_phone_number'] as const;
    void Promise.all(keys.map((key) => this.store.retrieve(key))).then(([name, email, phone]) =>
      this.pro.set({ name, email, phone }),
    );
  }
}
