/*
 * Renders the layout samples from their template alone; the class holds no state and no actions.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

@Component({
  selector: 'gallery-layout-section',
  imports: [DeroUiComponentsModule],
  templateUrl: './layout-section.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LayoutSection {}
