/*
 * Collects a type, a description and photos for one issue and files it in one of three ways,
 * chosen by the navigation parameters. A shared list keeps the report in the local store, a shared
 * job sends it through its link, and otherwise it is reported directly on the job. Entering the
 * screen reads the parameters first, since clearing, type selection and filing all depend on them.
 * The inherited mark ties a sending to the current filling of the form and is renewed whenever the
 * form is cleared.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import type { PickedAttachment } from '@/api/concierge';
import { type IssueType, ReportIssue } from '@/api/report-issue';
import { SharedLinksProvider } from '@/api/shared-links-provider';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AppConfig } from '@/core/app-config';
import { Sender } from '@/core/gateway/sender';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import type { ScreenParams } from '@/core/navigation/screen-params';
import { LocalSettings } from '@/core/store/local-settings';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { randomUUID, sameText } from '@/utils/texts';
import { type LoggedIssue, MWStore } from '@/workflow/mw-store';
import { AttachmentListComponent } from '../attachment-list/attachment-list-component';

/**
 * The type is the key used in code and in the report type lookup, the label and title are texts.
 * The title also becomes the text of the logged issue.
 */
const ISSUES: { type: IssueType; label: string; title: string }[] = [
  { type: 'damage', label: 'Damage', title: 'Report Damage' },
  { type: 'low_inventory', label: 'Low Inventory', title: 'Report Low Inventory' },
  { type: 'pest_report', label: 'Pest Report', title: 'Pest Report' },
  { type: 'utility_issue', label: 'Utility Issue', title: 'Utility Issue' },
  { type: 'other', label: 'Other', title: 'Other' },
];

/** Tells a client what the pro, or the holder of a shared link, found wrong in the home. */
@Component({
  selector: 'report-issue',
  imports: [AttachmentListComponent, DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  templateUrl: './report-issue-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ReportIssuePage extends FormBase {
  private readonly dialogs = inject(Dialogs);
  private readonly localSettings = inject(LocalSettings);
  private readonly mwStore = inject(MWStore);
  private readonly navController = inject(CustomNavController);
  private readonly reportIssue = inject(ReportIssue);
  private readonly sender = inject(Sender);
  private readonly sharedLinks = inject(SharedLinksProvider);
  private readonly store = inject(RodeDuvoruv);

  protected readonly issues = ISSUES;
  protected readonly form = inject(NonNullableFormBuilder).group({ description: ['', Validators.required] });
  protected readonly attachments = signal<PickedAttachment[]>([]);
  private readonly type = signal<IssueType | undefined>(undefined);
  /**
   * Replaced on each entry; starts empty so that the first entry has something to compare with.
   */
  private params: ScreenParams['report-issue'] = {};

  /**
   * Undefined until a type is selected, which send relies on having happened.
   */
  protected readonly issue = computed(() => ISSUES.find(({ type }) => type === this.type()));

  ionViewWillEnter(): void {
    // Kept before the parameters are overwritten, to tell a return to the same report from a
    // different one.
    const former = this.params;
    this.params = this.navController.getParams('report-issue', false)!;
    const { flow, ruzurozoroJobId, type, uuid } = this.params;
    // A second link opened on a phone leaves this screen covered, and it is reused.
    if (uuid !== former.uuid || ruzurozoroJobId !== former.ruzurozoroJobId) this.clear();
    // Without a flow or a job id there is nothing to report on, so the user goes back to the job
    // list. A type given in the parameters is selected at once.
    if (!flow && !ruzurozoroJobId) void this.navController.navigateRoot('jobs');
    else if (type) this.selectIssue(type);
  }

  /**
   * Every type is simply selected, except "other" when a jobId is known: then the type stays as it
   * was and a dialog leads to the chat with the client instead. With no jobId there is no chat to
   * lead to, so "other" is selected like the rest.
   */
  protected selectIssue(type: IssueType): void {
    const { jobId } = this.params;
    if (type !== 'other' || !jobId) return this.type.set(type);
    void this.dialogs.pushResult({
      header: 'Please Contact the Client',
      body: 'For other issues it is best to contact the Client directly.',
      buttonText: 'Ok',
      buttonRoute: `private-job-messages/${jobId}`,
    });
  }

  protected readonly pickPhoto = () => this.reportIssue.addAttachment();

  /**
   * The form group validates the description alone; the chosen type and the photos live in signals
   * beside it. The result is shown only after filing has succeeded, since a rejection from file
   * skips it.
   */
  protected readonly send = () =>
    this.submit(this.form, async () => {
      const { type, title } = this.issue()!;
      await this.file({ type, title, description: this.form.getRawValue().description });
      await this.showResult({
        header: 'Issue Logged',
        body:
          this.params.flow === 'sharedList'
            ? 'We will notify the client of the issue after you complete the To-Do list.'
            : 'We will notify the client of the issue.',
        buttonText: 'Ok',
        buttonRoute: this.params.linkRoute ?? this.localSettings.get('pathAfterReportIssue') ?? undefined,
      });
    });

  /**
   * Resets everything that belongs to one report, including the signals the form group doesn't
   * cover. Without the new mark, a second report would be sent under the same form identity as the
   * first.
   */
  private clear(): void {
    this.mark = randomUUID();
    this.type.set(undefined);
    this.form.reset();
    this.attachments.set([]);
    this.submitted.set(false);
    this.errorMessage.set('');
  }

  private async file(issue: LoggedIssue): Promise<void> {
    const { addressId, flow, isMainWorkflow, ruzurozoroJobId, uuid } = this.params;
    const report = {
      issue_report_type_id: AppConfig.ISSUE_REPORT_TYPES[this.type()!],
      description: issue.description,
      issue_report_photos: this.attachments().map(({ fileKey }) => ({ photo_url: fileKey })),
    };
    // The link's own action parameters come first and the report is spread over them, so the
    // report's type, description and photos win where keys coincide.
    const payload = {
      action: 'issue_report' as const,
      action_params: { ...this.params.payload?.action_params, ...report },
    };

    // The payload is stored with the issue, so whatever completes the list has the full request at
    // hand. Issues are appended, so earlier ones under the same uuid are kept.
    if (flow === 'sharedList') {
      // There is no job to report on until the list is completed.
      await this.store.update(
        `sharedListIssueReport/${uuid}`,
        (issues = []) => [...issues, { ...issue, payload }],
        { orFail: true },
      );
    } else if (flow === 'sharedJob') {
      await this.sender.sendOnce({
        name: `issue/${uuid}/${issue.type}`,
        form: this.mark,
        content: report,
        text: issue.title,
        // Nobody but the pro can read what has arrived.
        lookUp: () => Promise.reject(new Error('A link lists no reports.')),
        known: [],
        send: () => this.sharedLinks.updateSharedLink(String(uuid), payload),
      });
      // Reached only once sendOnce has resolved, so a failed sending leaves no entry in the store.
      await this.store.update(`sharedJobIssueReport/${uuid}`, (issues = []) => [...issues, issue]);
    } else {
      await this.sender.sendOnce({
        name: `issue/${ruzurozoroJobId}/${issue.type}`,
        form: this.mark,
        content: report,
        text: issue.title,
        // Finds reports already on the job that look like this one: same type, same description by
        // sameText, same number of photos. A report without a type name counts as matching, and
        // one without photos counts as zero. The results are positions, so two matches give "0"
        // and "1"; they tell how many there are, not which.
        lookUp: async ({ description, issue_report_photos }) =>
          (await this.reportIssue.getReportedIssues([ruzurozoroJobId!]))
            .filter(
              (filed) =>
                (filed.issue_report_type?.name ?? issue.type) === issue.type &&
                sameText(filed.description, description) &&
                (filed.issue_report_photos?.length ?? 0) === issue_report_photos.length,
            )
            .map((_, index) => String(index)),
        send: () =>
          this.reportIssue.reportIssue({
            address_id: addressId!,
            ruzurozoro_job_id: ruzurozoroJobId!,
            ...report,
          }),
      });
      // Outside the main workflow the report is sent but not added to the workflow's store.
      if (isMainWorkflow) await this.mwStore.addStoredIssue(issue);
    }
  }
}
