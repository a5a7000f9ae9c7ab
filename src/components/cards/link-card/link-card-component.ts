import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** A card that leads somewhere as a whole: an icon and a heading above a line of text. */
@Component({
  selector: 'link-card',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-card>
      <dero-card-button [customIcon]="endIcon()" [darkArrow]="darkArrow()" (action)="action.emit()">
        <dero-row>
          <dero-image class="header-size" [src]="'icons/' + icon() + '.svg'" />
          <dero-text [header]="heading()" [translate]="translate()" />
        </dero-row>
        <dero-row><ng-content /></dero-row>
      </dero-card-button>
    </dero-card>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      /* Two fit beside each other, except on the narrowest phones. */
      flex-basis: 9.25rem;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LinkCardComponent {
  readonly icon = input.required<string>();
  readonly heading = input.required<string>();
  /** Off for a heading that holds a person's name. */
  readonly translate = input(true);
  /** URL of an icon in place of the arrow. */
  readonly endIcon = input<string>();
  readonly darkArrow = input(false);
  readonly action = output();
}
