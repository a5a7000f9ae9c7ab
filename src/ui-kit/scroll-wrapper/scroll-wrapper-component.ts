import { CdkScrollable } from '@angular/cdk/scrolling';
import { NgTemplateOutlet } from '@angular/common';
import { booleanAttribute, ChangeDetectionStrategy, Component, input, TemplateRef } from '@angular/core';
import { ContentColumnWidth } from './content-column-width';

/** Frame of a screen: scrolls, and on wide windows stands the content in a column of its own. */
@Component({
  selector: 'app-scroll-wrapper',
  imports: [NgTemplateOutlet],
  templateUrl: './scroll-wrapper-component.html',
  // Suggestion panels and drop-downs follow what the CDK knows to scroll.
  hostDirectives: [CdkScrollable],
  host: { class: 'ion-page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ScrollWrapperComponent {
  readonly templateContent = input<TemplateRef<unknown>>();
  readonly templateLeftColumn = input<TemplateRef<unknown>>();
  readonly templateRightColumn = input<TemplateRef<unknown>>();
  readonly desktopWidthContent = input(ContentColumnWidth.PORTRAIT);
  readonly showCardDesign = input(false, { transform: booleanAttribute });
  readonly widerRightColumn = input(false, { transform: booleanAttribute });
  readonly isfullWidthContent = input(false, { transform: booleanAttribute });
}
