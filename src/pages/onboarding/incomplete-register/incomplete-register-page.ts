import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import type { Requirement } from '@/core/session/incomplete-register-guard';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { ContinueCertificationLinkComponent } from '../continue-certification-link/continue-certification-link-component';

const MESSAGES = new Map<Requirement, string>([
  ['existing_clients', "Finish the steps to add existing Clients to access this page, it's quick and easy. "],
  ['bookable_times', 'Make yourself bookable to allow Clients to book on your schedule. '],
  [
    'go_live',
    "Complete the steps to get new Clients from Dero to access this page. It's quick, easy, and free. ",
  ],
]);

/** Stands in for a feature until the pro has done the steps that it needs. */
@Component({
  selector: 'incomplete-register-page',
  imports: [ContinueCertificationLinkComponent, DeroUiComponentsModule, TitleCasePipe, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav [title]="title | titlecase" canGoBack />
      <dero-wrapper>
        <dero-alert>
          <dero-row><dero-text header="Finish Getting Started to Use This" /></dero-row>
          <dero-row><dero-text [body]="body" /><continue-certification-link /></dero-row>
        </dero-alert>
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class IncompleteRegisterPage {
  private readonly route = inject(ActivatedRoute).snapshot.paramMap;

  protected readonly title = this.route.get('pageTitle')!.replaceAll('-', ' ');
  protected readonly body = MESSAGES.get(this.route.get('requirement') as Requirement);
}
