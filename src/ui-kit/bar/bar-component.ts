import { booleanAttribute, ChangeDetectionStrategy, Component, input, OnInit } from '@angular/core';

/** From which score on a bar is orange, and green. */
export const BarLevel = { LOW: 33, MEDIUM: 66, HIGH: 100 };

/** Score bar from 0 to 100, green, orange or red by the score it was first shown with. */
@Component({
  selector: 'dero-bar',
  template: `
    @if (value() > 0) {
      <div class="track" role="img" [attr.aria-label]="value() + '%'">
        <div class="fill" [class]="color" [style.width.%]="value()"></div>
      </div>
    } @else if (value() === 0) {
      -
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BarComponent implements OnInit {
  readonly value = input(1);
  readonly disableColor = input(false, { transform: booleanAttribute });

  protected color = '';

  ngOnInit(): void {
    if (!this.disableColor()) {
      this.color = this.getColor(this.value());
    }
  }

  private getColor(value: number): string {
    if (value > BarLevel.MEDIUM) {
      return 'dero-green';
    }
    return value > BarLevel.LOW ? 'orange' : 'red';
  }
}
