import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { JobDelegation, TimelineCard } from '@/api/cleanings';
import { DelegationEnd, type DelegationEndKind } from '@/components/job/delegation/delegation-end';
import { JobColumnsComponent } from '@/components/job/job-columns/job-columns-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { LocalSettings } from '@/core/store/local-settings';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { ttime } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName, isDelegatee, jobLength, serviceName } from '@/utils/job-texts';

interface Banner {
  /** Every second one is a name or an address, which stays as it is in every language. */
  texts: string[];
  link: string;
  kind: DelegationEndKind;
}

const INVITED = 'a newly invited team member';

/** A job to come, as far as the pro may know it before its day. */
@Component({
  selector: 'future-job-page',
  imports: [DeroDatePipe, DeroUiComponentsModule, JobColumnsComponent, TopNavComponent],
  templateUrl: './future-job-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class FutureJobPage {
  private readonly delegationEnd = inject(DelegationEnd);
  private readonly localSettings = inject(LocalSettings);
  private readonly navController = inject(CustomNavController);

  protected readonly cleaning = signal<TimelineCard | null>(null);

  protected readonly backPage = computed(() => this.localSettings.get('futureJobBackPage') || 'jobs');
  protected readonly timeLines = computed(() => {
    const { start_time, duration_in_minutes } = this.cleaning()!.job;
    return [ttime(start_time), jobLength(duration_in_minutes)];
  });
  protected readonly client = computed(() => {
    const { first_name, last_name } = this.cleaning()!.customer ?? {};
    return `Client ${clientName({ first_name, last_name })}`;
  });
  protected readonly service = computed(() => {
    const card = this.cleaning()!;
    return isDelegatee(card) ? serviceName(card) : `${serviceName(card)}: ${tcurrency(card.payment_price)}`;
  });
  protected readonly banner = computed(() => bannerOf(this.cleaning()?.job_delegation_request));
  protected readonly isDelegated = computed(() =>
    ['requested', 'accepted'].includes(this.cleaning()?.job_delegation_request?.status ?? ''),
  );

  ionViewWillEnter(): void {
    this.cleaning.set(this.navController.getParams('future-job'));
  }

  protected cancel(): void {
    void this.navController.navigateForward('learn-about-teams', { job: this.cleaning()! });
  }

  protected delegateJob(): void {
    const hkJobId = this.cleaning()!.ruzurozoro_job!.id;
    void this.navController.navigateForward('delegate-job', { hkJobId });
  }

  protected cancelDelegationRequest(kind: DelegationEndKind): void {
    const { id, delegator, delegatee } = this.cleaning()!.job_delegation_request!;
    const member = { email: '', ...delegatee, name: delegatee?.name || INVITED };
    void this.delegationEnd.ask(kind, { id, delegator, delegatee: member });
  }
}

function bannerOf(delegation: JobDelegation | null | undefined): Banner | undefined {
  if (!delegation) return undefined;
  const { status, role, delegator, delegatee } = delegation;
  switch (`${status} ${role}`) {
    case 'requested delegator':
      return {
        texts: [
          'You requested that ',
          delegatee?.name || INVITED,
          ' accept this job. We sent an email to ',
          delegatee?.email ?? 'them',
          '. ',
        ],
        link: 'Cancel Request',
        kind: 'cancel',
      };
    case 'accepted delegatee':
      return {
        texts: ['This job was delegated to you by ', delegator.name, '.  All payment will be made to them. '],
        link: 'Undo',
        kind: 'undo',
      };
    case 'accepted delegator':
      return {
        texts: [
          'You delegated this job to ',
          delegatee?.name || INVITED,
          '.  All payment will be made to you. ',
        ],
        link: 'Undo',
        kind: 'getJobBack',
      };
    default:
      return undefined;
  }
}
