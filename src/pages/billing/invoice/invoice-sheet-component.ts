/*
 * Displays an invoice from what its parent hands in: the recipient, the date, one row per job and
 * the amounts. It reads and changes nothing itself, so the same sheet can serve a preview as well
 * as a sent invoice.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { PrivateJobItem } from '@/api/private-client';
import { ClientSheetComponent } from '@/components/cards/client-sheet/client-sheet-component';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { TimePipe } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** One job on an invoice. */
export interface InvoiceRow extends Pick<PrivateJobItem, 'date' | 'start_time'> {
  service: string;
  /**
   * Text, unlike the sheet's `amounts`, which are numbers in cents.
   */
  price: string;
  /**
   * May be missing or null, so a row has to do without an address.
   */
  address?: PrivateJobItem['address'] | null;
  duration?: string;
}

/** An invoice as the client reads it, before and after it is sent. */
@Component({
  selector: 'invoice-sheet',
  imports: [
    ClientSheetComponent,
    DeroCurrencyPipe,
    DeroDatePipe,
    DeroUiComponentsModule,
    TimePipe,
    TitleCasePipe,
  ],
  templateUrl: './invoice-sheet-component.html',
  styleUrl: '../../../components/cards/client-sheet/sheet-lines.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InvoiceSheetComponent {
  readonly to = input.required<string>();
  /**
   * Takes a `Date` as well as text, so a caller with a date at hand needn't format it first.
   */
  readonly sentAt = input.required<string | Date>();
  readonly rows = input.required<InvoiceRow[]>();
  /** Cents; a paid invoice shows none. */
  readonly amounts = input.required<{ creditsApplied: number; totalOwed: number } | null>();
}
