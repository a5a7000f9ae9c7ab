import { ChangeDetectionStrategy, Component } from '@angular/core';
import { AppConfig } from '@/core/app-config';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { ProposalPitchComponent } from '../proposal-pitch-component';

/** Shows what proposals are for to a pro who has none. */
@Component({
  selector: 'proposals-introduction',
  imports: [DeroUiComponentsModule, ProposalPitchComponent],
  template: `
    <dero-card>
      <dero-row align="center"><dero-text header="Win More Clients" /></dero-row>
      <proposal-pitch text="Use Dero proposals to get more Clients today. " />
      <!-- A bare "muted" attribute leaves the sound on, and browsers don't autoplay with sound. -->
      <video autoplay loop playsinline [muted]="true" [src]="video"></video>
      @for (card of noProposalsCards; track card.text) {
        <div class="benefit">
          <dero-image class="round-btn-size force-width" [src]="card.image" />
          <dero-text [body]="card.text" />
        </div>
        @if (!$last) {
          <dero-divider />
        }
      }
    </dero-card>
  `,
  styles: `
    video {
      display: block;
      width: 100%;
      margin-top: var(--space-m);
      border-radius: var(--radius);
    }
    .benefit {
      display: flex;
      gap: var(--space-xs);
      align-items: center;
      padding-block: var(--space-m);
      line-height: 1.5;

      &:last-child {
        padding-bottom: 0;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProposalsIntroductionComponent {
  protected readonly video = AppConfig.PROPOSALS_VIDEO_URL;
  protected readonly noProposalsCards = [
    { text: 'Send Clients a beautiful proposal they can accept later', image: 'icons/send.svg' },
    { text: 'Clients can review and eSign easily', image: 'icons/eSign.svg' },
    { text: 'Automatic reminders increase acceptance up to 50%', image: 'icons/reminders.svg' },
  ];
}
