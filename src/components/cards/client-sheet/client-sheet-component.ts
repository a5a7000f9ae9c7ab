import { ChangeDetectionStrategy, Component, inject, input, signal } from '@angular/core';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { TelephonePipe } from '@/pipes/telephone-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The frame of an invoice or a proposal, for a card: sender, recipient, the projected items and a signature. */
@Component({
  selector: 'client-sheet',
  imports: [DeroDatePipe, DeroUiComponentsModule, TelephonePipe],
  templateUrl: './client-sheet-component.html',
  styleUrls: ['./client-sheet-component.scss', './sheet-lines.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ClientSheetComponent {
  private readonly store = inject(RodeDuvoruv);

  readonly heading = input.required<string>();
  readonly to = input.required<string>();
  readonly sentAt = input.required<string | Date>();
  /** Heads the column of amounts. */
  readonly amountLabel = input.required<string>();
  /** Stands above the signature. */
  readonly closing = input.required<string>();

  protected readonly pro = signal<{ name?: string; email?: string; phone?: string }>({});

  constructor() {
    const keys = ['hk_name', 'hk_email', 'hk_phone_number'] as const;
    void Promise.all(keys.map((key) => this.store.retrieve(key))).then(([name, email, phone]) =>
      this.pro.set({ name, email, phone }),
    );
  }
}
