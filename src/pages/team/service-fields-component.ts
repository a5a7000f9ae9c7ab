/*
 * Draws the fields of a service form that its host owns and submits. Edits go straight into the
 * passed form, so nothing has to be sent back. The lists of choices come from the team API object,
 * and the billing type decides whether the form counts as hourly.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { Team } from '@/api/team';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { ServiceForm } from './service-form';

/** The cards of a service form; projected content heads the first one. */
@Component({
  selector: 'service-fields',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TitledCardComponent],
  templateUrl: './service-fields-component.html',
  styles: `
    :host {
      display: grid;
      gap: var(--space-m);
      grid-template-columns: minmax(0, 1fr);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ServiceFieldsComponent {
  private readonly team = inject(Team);

  readonly form = input.required<ServiceForm>();
  readonly submitted = input.required<boolean>();

  /**
   * These lists are built once per component and don't follow later changes.
   */
  protected readonly billingTypeItems = this.team.buildBillingTypeItems();
  protected readonly frequencyItems = this.team.buildFrequencyItems();
  protected readonly lengthItems = this.team.buildJobHourItems();

  /**
   * Reads the form input first, so it also follows a host that swaps the form. It updates on a new
   * billing type as long as billingType is a signal.
   */
  protected readonly isHourly = computed(() => this.form().billingType() === 'hourly');
}
