import { ChangeDetectionStrategy, Component } from '@angular/core';
import { ButtonSection } from './button-section';
import { LayoutSection } from './layout-section';
import { TextSection } from './text-section';

/** Every kit element in its states, to look at the whole kit at once. Served by `npm run gallery`. */
@Component({
  selector: 'app-root',
  imports: [ButtonSection, LayoutSection, TextSection],
  template: `
    <gallery-layout-section />
    <gallery-text-section />
    <gallery-button-section />
  `,
  styles: `
    :host {
      position: absolute;
      inset: 0;
      overflow: auto;
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(min(366px, 100%), 1fr));
      gap: 24px;
      align-items: start;
      padding: 12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Gallery {}
