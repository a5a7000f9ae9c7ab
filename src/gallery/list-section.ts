/*
 * Holds the sample data for the kit's lists, stepper and table. Two signals keep the finished and
 * the open entries, and one method renews both; the steps, the notification history and the rows
 * stay fixed.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { NotificationHistory, StepperItem } from '@/ui-kit/stepper/stepper-item';
import type { TableRow } from '@/ui-kit/table/table-row';

@Component({
  selector: 'gallery-list-section',
  imports: [DeroUiComponentsModule],
  templateUrl: './list-section.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ListSection {
  protected readonly done = signal<string[]>([]);
  protected readonly open = signal(['Kitchen', 'Bathroom', 'Bedroom']);

  protected readonly steps: StepperItem[] = [
    { text: 'Request sent', data: { show_at: '2024-03-05T21:07:00Z' } },
    { text: 'Ana was contacted', data: { type: 'contacted', ruzurozoro_id: 7 } },
    { text: 'The pro declined, saying they are fully booked', data: { type: 'declined' } },
    { text: 'Priya accepted', data: { type: 'accepted', ruzurozoro_id: 8 } },
  ];
  protected readonly history: NotificationHistory = {
    notifications: { app: { status: 'sent' }, sms: { status: 'failed' } },
  };

  /**
   * Positions count from 0 and names from 1: the first row is "Client 1" with 0 jobs, the last
   * "Client 12" with 11.
   */
  protected readonly rows: TableRow[] = Array.from({ length: 12 }, (_, position) => ({
    position,
    name: { value: `Client ${position + 1}` },
    jobs: { value: position, action: () => undefined },
    'last-column': {},
  }));

  protected refresh(): void {
    // A signal tells its readers only about a new reference. The copy makes changes visible that
    // were made inside the same array; returning the array itself would notify nobody.
    this.done.update((items) => [...items]);
    this.open.update((items) => [...items]);
  }
}
