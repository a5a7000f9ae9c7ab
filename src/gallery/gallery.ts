import { ChangeDetectionStrategy, Component } from '@angular/core';
import { ButtonSection } from './button-section';
import { CardSection } from './card-section';
import { FieldSection } from './field-section';
import { LayoutSection } from './layout-section';
import { ListSection } from './list-section';
import { OverlaySection } from './overlay-section';
import { PictureSection } from './picture-section';
import { StatusSection } from './status-section';
import { TextSection } from './text-section';
import { UnusedSection } from './unused-section';

/** Every kit element in its states, to look at the whole kit at once. `npm run gallery` serves it. */
@Component({
  selector: 'app-root',
  imports: [
    ButtonSection,
    CardSection,
    FieldSection,
    LayoutSection,
    ListSection,
    OverlaySection,
    PictureSection,
    StatusSection,
    TextSection,
    UnusedSection,
  ],
  template: `
    <gallery-layout-section />
    <gallery-text-section />
    <gallery-button-section />
    <gallery-card-section />
    <gallery-status-section />
    <gallery-picture-section />
    <gallery-field-section />
    <gallery-list-section />
    <gallery-overlay-section />
    <gallery-unused-section />
  `,
  styles: `
    :host {
      position: absolute;
      inset: 0;
      overflow: auto;
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(min(366px, 100%), 1fr));
      align-items: start;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Gallery {}
