/*
 * Offers the service types as checkboxes and emits the chosen ids when the pro continues with at
 * least one. The choice lives in a signal of ids here, and the parent learns of it only through
 * the output.
 */
import { ChangeDetectionStrategy, Component, inject, input, output, signal } from '@angular/core';
import type { ServiceType } from '@/api/team';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/**
 * The id of the type that is ticked from the start, so a pro who changes nothing emits [1].
 */
const CLEANING = 1;

/** Asks a new pro which types of services they offer. */
@Component({
  selector: 'service-types',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-card>
      <dero-row><dero-text body="What types of services do you offer?" /></dero-row>
      @for (type of types(); track type.id) {
        <dero-checkbox
          [items]="[{ viewValue: type.name === 'Cleaning' ? 'Cleaning (most common)' : type.name }]"
          [checked]="chosen().includes(type.id)"
          (checkedChange)="choose(type.id, $event)"
        />
      }
      <dero-divider class="spaced" />
      <dero-row align="center"
        ><dero-text body="Don't see what you offer? " /><dero-text
          body="Request Type"
          (action)="requestType()"
      /></dero-row>
    </dero-card>
    @if (didNotSelectServiceError()) {
      <dero-error-message text="Please select the types of services you offer." />
    }
    <dero-button text="Next" [action]="next" />
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-m);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ServiceTypesComponent {
  private readonly navController = inject(CustomNavController);

  readonly types = input.required<ServiceType[]>();
  readonly done = output<number[]>();

  protected readonly chosen = signal([CLEANING]);
  protected readonly didNotSelectServiceError = signal(false);

  protected choose(id: number, checked: boolean): void {
    // Builds a new array each time, which is what makes the signal notify. Ticking 5 and then 3
    // gives [1, 5, 3], and unticking 1 leaves [5, 3].
    this.chosen.update((ids) => (checked ? [...ids, id] : ids.filter((other) => other !== id)));
    // Any change removes the message, even one that leaves nothing chosen; it returns on the next
    // attempt to continue.
    this.didNotSelectServiceError.set(false);
  }

  protected readonly next = () => {
    // Emitted in ascending order whatever the order of ticking, so [1, 5, 3] goes out as [1, 3,
    // 5]. The sorted copy leaves the signal's own array untouched.
    if (this.chosen().length) this.done.emit(this.chosen().toSorted((a, b) => a - b));
    else this.didNotSelectServiceError.set(true);
  };

  protected requestType(): void {
    void this.navController.navigateForward('upcoming-feature', { feature: 'other_services' });
  }
}
