import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TopNavComponent } from '@/components/top-nav/top-nav-component';

/** Keeps an old address alive and leads back to the jobs. */
@Component({
  selector: 'job-sync-problem-page',
  imports: [TopNavComponent],
  template: `<dero-top-nav title="To Dos" canGoBack customBack="jobs" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class JobSyncProblemPage {}
