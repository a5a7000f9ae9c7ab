/*
 * Gives the status samples an action that runs for three seconds under the Loading decorator.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { Loading } from '@/core/loading/loading';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

@Component({
  selector: 'gallery-status-section',
  imports: [DeroUiComponentsModule],
  templateUrl: './status-section.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StatusSection {
  /**
   * The arrow function keeps this bound when the template passes the action on.
   */
  protected readonly load = () => this.wait();

  @Loading()
  private wait(): Promise<void> {
    return new Promise((resolve) => setTimeout(resolve, 3000));
  }
}
