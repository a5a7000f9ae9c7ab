/*
 * Derives the texts and notices of one job in a day's list from its card, the clock and the state
 * of the account. Everything shown is computed from the inputs, so a newer card or a later time is
 * enough to update it. The entry reports a tap on the job through `action`, but opens the page for
 * undoing a cancellation itself.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import type { JobDelegation, TimelineCard } from '@/api/cleanings';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { TimePipe } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { isCalledOut } from '@/utils/called-out';
import { type Dayjs, parseDateTime } from '@/utils/date-provider';
import { jobLength, memberName } from '@/utils/job-texts';
import { hasSameDayCheckIn } from '@/workflow/workflow-job';
import { jobLines } from './job-lines';

/** A job in the list of its day, with the notices that concern it. */
@Component({
  selector: 'job-entry',
  imports: [DeroUiComponentsModule, TimePipe],
  templateUrl: './job-entry-component.html',
  styleUrl: './job-entry-component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JobEntryComponent {
  private readonly navController = inject(CustomNavController);

  readonly card = input.required<TimelineCard>();
  readonly now = input.required<Dayjs>();
  /** The state of the pro's account. */
  readonly hkState = input<string>();
  /** Its letter on the map of the day, counted from 0, while there is a map. */
  readonly letter = input<number>();
  readonly action = output();

  protected readonly length = computed(() => jobLength(this.card().job.duration_in_minutes));
  protected readonly lines = computed(() => jobLines(this.card()));
  protected readonly isTimeSensitiveJob = computed(() => hasSameDayCheckIn(this.card()));
  protected readonly delegation = computed(() => delegationText(this.card().job_delegation_request));

  /**
   * Requires an active account, a job the pro has called out of, and enough time before the start.
   * The comparison is strict: at 9:00 a job at 9:29 gets no link, while one at 9:30 does. As `now`
   * moves on, the link goes away by itself.
   */
  protected readonly showUndoLink = computed(() => {
    const { job } = this.card();
    // The job keeps its day and its time in separate fields, so they are joined before parsing.
    const start = parseDateTime(`${job.date} ${job.start_time}`);
    return (
      this.hkState() === 'active' && start.isAfter(this.now().add(29, 'minute')) && isCalledOut(this.card())
    );
  });

  protected redirToUndo(): void {
    void this.navController.navigateForward(`undo-cancellation/${this.card().job.id}`);
  }
}

/**
 * Words the notice from the pro's own side: the one who took the job over reads who gave it, and
 * the one who gave it reads who has it.
 */
function delegationText(delegation: JobDelegation | null | undefined): string {
  if (!delegation) return '';
  const { status, role, delegator, delegatee } = delegation;
  // Joining both values lets one switch cover the pairs. A request that the delegatee hasn't
  // accepted, `requested delegatee`, falls through to the empty text, as do other states.
  switch (`${status} ${role}`) {
    case 'accepted delegatee':
      return `Delegated from: ${memberName(delegator)}`;
    case 'accepted delegator':
      return `Delegated to  ${memberName(delegatee)}`;
    case 'requested delegator':
      // An invited member may have no name yet, so a general wording takes its place.
      return `Pending delegation${delegatee?.name ? `: ${delegatee.name}` : ' to your invited team member'}`;
    default:
      return '';
  }
}
