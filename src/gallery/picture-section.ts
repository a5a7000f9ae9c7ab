import { ChangeDetectionStrategy, Component } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

@Component({
  selector: 'gallery-picture-section',
  imports: [DeroUiComponentsModule],
  templateUrl: './picture-section.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PictureSection {}
