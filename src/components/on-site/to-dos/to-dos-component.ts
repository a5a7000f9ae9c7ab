import {
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  input,
  type OnChanges,
  runInInjectionContext,
  signal,
  type WritableSignal,
} from '@angular/core';
import type { PrivateJobDetails } from '@/api/private-client';
import type { SharedLink } from '@/api/shared-links-provider';
import type { JobMedia } from '@/api/to-do-list';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { PhotoNotesComponent } from '@/components/job/photo-notes/photo-notes-component';
import { BeforeAfterComponent } from '@/components/on-site/before-after/before-after-component';
import { SlideOrButtonComponent } from '@/components/on-site/slide-or-button/slide-or-button-component';
import { actionFailureText } from '@/core/gateway/failure';
import { Logger } from '@/core/gateway/logger';
import { CommonUtils } from '@/core/loading/common-utils';
import { Dialogs } from '@/core/navigation/dialogs';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { FileUploadItem } from '@/ui-kit/file-upload/file-upload-item';
import { FinishControl } from '@/workflow/finish-control';
import type { LoggedIssue } from '@/workflow/mw-store';
import { PrivateJobService } from '@/workflow/private-job-service';
import type { ToDoPageKind } from '@/workflow/to-do-context';
import { getBeforeAfterCards, type ToDoRoom } from '@/workflow/to-do-data';
import type { WorkflowJob } from '@/workflow/workflow-job';
import { privateJobHost } from './hosts/private-job-host';
import { sharedJobHost } from './hosts/shared-job-host';
import { sharedListHost } from './hosts/shared-list-host';
import type { ToDoHost } from './hosts/to-do-host';
import { workflowHost } from './hosts/workflow-host';
import { IssueCardComponent } from './issue-card-component';
import { type ShownTask, ShownToDos } from './shown-to-dos';
import { ToDoRoomComponent } from './to-do-room-component';

/** The client's to-do list, from the first photo to the control that finishes it. */
@Component({
  selector: 'dero-to-dos',
  imports: [
    BeforeAfterComponent,
    DeroUiComponentsModule,
    IssueCardComponent,
    PhotoNotesComponent,
    SlideOrButtonComponent,
    TitledCardComponent,
    ToDoRoomComponent,
  ],
  templateUrl: './to-dos-component.html',
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-m);
    }
  `,
  providers: [ShownToDos],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ToDosComponent implements OnChanges {
  private readonly common = inject(CommonUtils);
  private readonly dialogs = inject(Dialogs);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly finishControl = inject(FinishControl);
  private readonly injector = inject(Injector);
  private readonly logger = inject(Logger);
  private readonly privateJobs = inject(PrivateJobService);
  /**
   * Provided by this component, so each list has rooms and a context of its own.
   */
  private readonly toDos = inject(ShownToDos);

  readonly page = input.required<ToDoPageKind>();
  /** Of a marketplace job; the other records bring their rooms along. */
  readonly rooms = input<ToDoRoom[]>([]);
  readonly mwJob = input<WorkflowJob>();
  readonly privateJob = input<PrivateJobDetails>();
  readonly sharedJob = input<SharedLink>();
  readonly sharedList = input<SharedLink>();

  protected readonly host = signal<ToDoHost | undefined>(undefined);
  protected readonly shownRooms = this.toDos.rooms;
  protected readonly storedIssues = signal<LoggedIssue[] | undefined>(undefined);
  /** Of a job that is over. */
  private readonly medias = signal<JobMedia[]>([]);

  private opening?: Promise<void>;
  /**
   * Set while a step runs, so that a second tap joins it instead of finishing the list twice.
   */
  private runningStep?: Promise<void>;

  /**
   * A card's value joins its side and the media type; it stays falsy where the state has no such
   * card.
   */
  protected readonly mediaCards = computed(() => {
    const { mediaType, before, after } = getBeforeAfterCards(this.host()?.beforeAfterState);
    return {
      before: before && (`before_${mediaType}` as const),
      after: after && (`after_${mediaType}` as const),
    };
  });
  protected readonly beforePhotos = computed(() => this.mediasOf('before_job'));
  protected readonly afterPhotos = computed(() => this.mediasOf('after_job'));
  /**
   * Must not be read before host is set, as it takes the context from it without a check.
   */
  protected readonly finishText = computed(() => this.finishControl.getSliderText(this.host()!.context));

  /** A screen hands its records over anew whenever it comes up. */
  ngOnChanges(): Promise<void> {
    // Kept so that takeStep can wait for the latest records; if opening fails, the step fails with
    // it.
    return (this.opening = this.open());
  }

  /** Takes the next step. A screen may have a control of its own, so a call joins the one that is running. */
  readonly completeList = (skip = false): Promise<void> =>
    (this.runningStep ??= this.takeStep(skip).finally(() => (this.runningStep = undefined)));

  /** Unlike the button, the slider shows no failure by itself. */
  protected readonly finish = () =>
    this.completeList().catch((failure) => {
      // A failure that yields no text is passed over without a message.
      const message = actionFailureText(failure);
      if (message) void this.common.showError(message);
    });

  private async open(): Promise<void> {
    // Host functions may call inject, which needs an injection context, and ngOnChanges runs
    // outside one.
    const host = runInInjectionContext(this.injector, () => this.createHost());
    // The list doesn't wait for these: there may be no connection.
    this.load(host.getIssues(), this.storedIssues);
    if (host.getMedias) this.load(host.getMedias(), this.medias);
    // A host with getMedias stands for a job that is over: its rooms are shown as they came,
    // without stored progress and without a sync.
    if (host.getMedias) this.toDos.show(host.rooms);
    else await this.toDos.open(host.context, host.rooms);
    // Set last, so that on the first opening the rooms are in place before anything can act on the
    // host.
    this.host.set(host);
  }

  /** The work isn't finished while required answers are missing, unless they are to be skipped. */
  private async takeStep(skip: boolean): Promise<void> {
    await this.opening;
    const host = this.host()!;
    // Starting uses up the call: true ends it here, and finishing takes another one.
    if (await host.takeStartStep(skip)) return;
    // Only the first missing task is needed, as the place to scroll to. showMissingAnswers also
    // unfolds the rooms concerned and sets submitted; with skip it isn't called, and missing is
    // undefined.
    const [missing] = skip ? [] : this.toDos.showMissingAnswers();
    if (missing) await this.askToSkip(missing);
    else await host.finish(this.toDos.asStored());
  }

  private async askToSkip(missing: ShownTask): Promise<void> {
    await this.dialogs.ask(
      {
        title: 'Skip Required To-Dos?',
        body: 'You did not complete To-Dos that were required by the client. Do you want to finish those To-Dos or skip what you did not finish?',
        backText: 'Go Back & Finish To-Dos',
        confirmText: 'Skip To-Dos',
        confirmButtonClass: 'secondary',
        sameRowButtons: false,
        customBackAction: () => {
          // The task's element is found by its data-task attribute, which has to hold the same id:
          // job_task_id if there is one, else id.
          const id = missing.job_task_id ?? missing.id;
          this.element.querySelector(`[data-task="${id}"]`)?.scrollIntoView({ behavior: 'smooth' });
        },
      },
      () => this.completeList(true),
      () => {},
    );
  }

  private createHost(): ToDoHost {
    // The page decides which input must be set: 'SharedJobPage', for example, relies on sharedJob.
    // The rooms input counts for 'MWToDosPage' alone.
    switch (this.page()) {
      case 'MWToDosPage':
        return workflowHost(this.mwJob()!, this.rooms());
      case 'PrivateJobPage':
        return privateJobHost(this.privateJob()!);
      case 'SharedJobPage':
        return sharedJobHost(this.sharedJob()!);
      case 'SharedToDoListPage':
        return sharedListHost(this.sharedList()!);
    }
  }

  /**
   * Returns at once. If loading fails, the error is logged and the signal keeps what it held, so
   * issues that never loaded stay undefined.
   */
  private load<T>(loading: Promise<T>, into: WritableSignal<T>): void {
    loading.then((value) => into.set(value)).catch((failure) => this.logger.error(failure));
  }

  private mediasOf(category: JobMedia['category']): FileUploadItem[] {
    return this.privateJobs.getParsedBeforeAfterPhotos(this.medias(), category);
  }
}
