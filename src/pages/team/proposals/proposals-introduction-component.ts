/*
 * Fills the empty state of the proposals screen with fixed content: a heading, the pitch with its
 * help link, and a video with three illustrated steps. It takes no inputs and loads nothing
 * itself; the pitch gets its own sentence here in place of its default.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IllustratedStepsComponent } from '@/components/cards/illustrated-steps/illustrated-steps-component';
import { AppConfig } from '@/core/app-config';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { ProposalPitchComponent } from '../proposal-pitch-component';

/** Shows what proposals are for to a pro who has none. */
@Component({
  selector: 'proposals-introduction',
  imports: [DeroUiComponentsModule, IllustratedStepsComponent, ProposalPitchComponent],
  template: `
    <dero-card>
      <dero-row align="center"><dero-text title="Win More Clients" /></dero-row>
      <proposal-pitch text="Use Dero proposals to get more Clients today. " />
      <illustrated-steps [video]="video" [steps]="noProposalsCards" />
    </dero-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProposalsIntroductionComponent {
  protected readonly video = AppConfig.PROPOSALS_VIDEO_URL;
  /**
   * The icon names are keys that illustrated-steps has to know, so a new step needs an icon that
   * exists there.
   */
  protected readonly noProposalsCards = [
    { text: 'Send Clients a beautiful proposal they can accept later', icon: 'send' },
    { text: 'Clients can review and eSign easily', icon: 'eSign' },
    { text: 'Automatic reminders increase acceptance up to 50%', icon: 'reminders' },
  ];
}
