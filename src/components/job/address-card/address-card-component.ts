import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Where the job is, with the way there. */
@Component({
  selector: 'address-card',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-card>
      <dero-row alignLastItemRight>
        <dero-icon class="header-size" name="home" />
        <dero-text header="Address" />
        <dero-text body="Get Directions" (action)="directions.emit()" />
      </dero-row>
      <dero-row>
        <dero-text [body]="lines()" [translate]="false" checkLineBreaks />
      </dero-row>
    </dero-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddressCardComponent {
  readonly address = input.required<string>();
  /** The second line, as it is to be read. */
  readonly unit = input<string | null>();
  readonly directions = output();

  /** The address of a marketplace job names the unit too. */
  protected readonly lines = computed(() => {
    const unit = this.unit();
    return unit ? `${this.address().replace(`, ${unit},`, ',')}\n${unit}` : this.address();
  });
}
