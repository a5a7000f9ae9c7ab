import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TopNavComponent } from '@/components/top-nav/top-nav-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Holds the place of the screens that are still to come. */
@Component({
  selector: 'not-built-page',
  imports: [DeroUiComponentsModule, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="Still to Come" canGoBack />
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class NotBuiltPage {}
