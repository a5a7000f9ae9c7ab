/*
 * Renders an alert that argues for delegating: a heading, a line about adding a team, and three
 * reasons with an icon each. The first two reasons are fixed; the parent words the heading and the
 * last one. It holds no state and sends no events, so the way to delegate has to be offered by
 * whoever shows it.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Says why to give jobs to a team member in place of cancelling on the clients. */
@Component({
  selector: 'delegate-instead',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-alert>
      <dero-row class="field-top-padding" align="center"><dero-text [title]="heading()" /></dero-row>
      <dero-row align="center"><dero-text body="Add your team to easily delegate jobs." /></dero-row>
      <dero-row class="field-top-padding"><dero-divider class="full-card-width" /></dero-row>
      <dero-row class="field-top-padding">
        <dero-icon name="flash" />
        <dero-text header="Takes Just a Few Minutes" />
      </dero-row>
      <dero-row>
        <dero-text body="The person you send it to just has to fill out some basic info." />
      </dero-row>
      <dero-row class="field-top-padding">
        <dero-icon name="cash" />
        <dero-text header="Avoid Client Fees" />
      </dero-row>
      <dero-row>
        <dero-text body="Avoiding client fees is the biggest factor in earning more." />
      </dero-row>
      <dero-row class="field-top-padding">
        <dero-icon name="happy" />
        <dero-text header="Keep Your Clients Happy" />
      </dero-row>
      <dero-row><dero-text [body]="lastReason()" /></dero-row>
    </dero-alert>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DelegateInsteadComponent {
  /**
   * Required, so a template that leaves it out does not compile.
   */
  readonly heading = input.required<string>();
  /**
   * Stands below the fixed header "Keep Your Clients Happy", so the sentence has to make sense as
   * its explanation.
   */
  readonly lastReason = input.required<string>();
}
