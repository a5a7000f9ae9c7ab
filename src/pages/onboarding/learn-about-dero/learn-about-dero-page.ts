import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TutorialVideoComponent } from '@/components/cards/tutorial-video/tutorial-video-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The two tutorial films side by side. */
@Component({
  selector: 'learn-about-dero',
  imports: [DeroUiComponentsModule, TopNavComponent, TutorialVideoComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="Learn About Dero" canGoBack customBack="more" />
      <dero-wrapper>
        <dero-two-column-row>
          <tutorial-video topic="existingClients" />
          <tutorial-video topic="newClients" />
        </dero-two-column-row>
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class LearnAboutDeroPage {}
