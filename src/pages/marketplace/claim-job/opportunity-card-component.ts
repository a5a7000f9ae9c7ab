import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { Opportunity } from '@/api/ruzurozoros';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { duration } from '@/pipes/dero-duration-pipe';
import { TimePipe } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { addressLine, callsThis, genderRestriction, parseServiceLength } from '../marketplace-texts';
import { PaymentTag } from '../payment-tag/payment-tag';

/** What the client asks for and pays. Its content is the choice among several start times. */
@Component({
  selector: 'opportunity-card',
  imports: [DeroDatePipe, DeroUiComponentsModule, PaymentTag, TimePipe, TitleCasePipe],
  templateUrl: './opportunity-card-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OpportunityCardComponent {
  readonly cleaning = input.required<Opportunity>();
  readonly hasTeamMembers = input.required<boolean>();
  readonly hasSeveralStarts = input.required<boolean>();

  protected readonly addressLine = addressLine;
  protected readonly callsThis = callsThis;
  protected readonly genderRestriction = genderRestriction;
  protected readonly duration = duration;
  protected readonly parseServiceLength = parseServiceLength;
}
