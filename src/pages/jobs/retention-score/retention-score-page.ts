import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Explains the share of repeat clients that a pro keeps. */
@Component({
  selector: 'page-retention-score',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './retention-score-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RetentionScorePage {
  /** In per cent; only a dialog is given one. */
  readonly score = input<number>();
}
