import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Keeps an old address alive and leads back to the jobs. */
@Component({
  selector: 'job-sync-problem-page',
  imports: [DeroUiComponentsModule, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content><dero-top-nav title="To Dos" canGoBack customBack="jobs" /></ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class JobSyncProblemPage {}
