import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { withCooldown } from '../cooldown';
import { DeroRipple } from '../icon/dero-ripple';
import { TextComponent } from '../text/text-component';

/** Round face with an icon and a label below; a colour class paints the face. */
@Component({
  selector: 'dero-round-button',
  imports: [DeroRipple, TextComponent],
  templateUrl: './round-button-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RoundButtonComponent {
  readonly label = input<string>();
  readonly icon = input<string>();
  readonly image = input<string>();
  /** Sizes the face, which then shows the image only. */
  readonly buttonWidth = input<number>();
  readonly imageWidth = input<number>();
  readonly rippleColor = input('rgba(251, 251, 251, 0.1)');
  readonly action = output();

  protected readonly executeAction = withCooldown(() => this.action.emit());
}
