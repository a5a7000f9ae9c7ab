/*
 * Shows one issue report in an alert, with a heading chosen by its type, its status, its
 * description and its photos.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { IssueReport } from '@/api/report-issue';
import { publicUrl } from '@/core/media/aws';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** What the pro reported of the client's home, and what came of it. */
@Component({
  selector: 'issue-report',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-alert>
      <dero-row>
        <div><dero-text [header]="headers[report().issue_report_type?.name ?? 'other']" /></div>
        <dero-text class="capitalize" [helper]="'Status: ' + report().status" />
      </dero-row>
      <dero-row><dero-text [body]="report().description" /></dero-row>
      @for (photo of photos(); track $index) {
        <dero-row><dero-photo-note [src]="photo" /></dero-row>
      }
    </dero-alert>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IssueReportComponent {
  readonly report = input.required<IssueReport>();

  /**
   * A photo_url with http: or https: in front is used as it stands; anything else is taken for a
   * storage path and goes through publicUrl. A report without photos gives undefined, for which
   * the loop draws nothing.
   */
  protected readonly photos = computed(() =>
    this.report().issue_report_photos?.map(({ photo_url }) =>
      /^https?:/.test(photo_url) ? photo_url : publicUrl(photo_url),
    ),
  );

  /**
   * Keyed by the name of the report type. A report without a type uses other, but a name that is
   * missing here finds no heading.
   */
  protected readonly headers: Record<string, string> = {
    low_inventory: 'Reported Issue: Low Inventory',
    damage: 'Reported Issue: Damage',
    pest_report: 'Reported Issue: Pest Report',
    utility_issue: 'Reported Issue: Utility Issue',
    other: 'Other',
  };
}
