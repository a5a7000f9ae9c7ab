/*
 * Lays out a proposal from plain values that its host hands over. The class neither fetches nor
 * computes anything: times and cents arrive raw, and the template does the formatting. Because the
 * inputs are signals, a host that changes a value gets the sheet redrawn.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { ClientSheetComponent } from '@/components/cards/client-sheet/client-sheet-component';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** A proposal as the client sees it. */
@Component({
  selector: 'proposal-sheet',
  imports: [ClientSheetComponent, DeroCurrencyPipe, DeroUiComponentsModule, TitleCasePipe],
  templateUrl: './proposal-sheet-component.html',
  styleUrl: '../../components/cards/client-sheet/sheet-lines.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProposalSheetComponent {
  readonly clientName = input.required<string>();
  /**
   * The one input that may be left out or null, for a client without an e-mail address.
   */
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
