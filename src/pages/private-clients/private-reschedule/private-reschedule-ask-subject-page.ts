/*
 * Reads the job or plan from the navigation params, adds the answer of who wants the change, and
 * passes both on to the reschedule screen as one flat object.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { ChangeSource } from '../job-changes';
import { WhoChangesComponent } from '../who-changes/who-changes-component';

/** Asks who wants a private job or plan moved. */
@Component({
  selector: 'app-private-reschedule-ask-subject',
  imports: [DeroUiComponentsModule, TopNavComponent, WhoChangesComponent],
  templateUrl: './private-reschedule-ask-subject-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PrivateRescheduleAskSubjectPage extends FormBase {
  private readonly navController = inject(CustomNavController);

  protected readonly subject = this.navController.getParams('private-reschedule-ask-subject');

  /**
   * Later spreads win, so the answer's fields replace any of the same name in the params. The mark
   * is this screen's own and travels with the data through the later steps.
   */
  protected readonly proceed = (source: ChangeSource) =>
    this.navController.navigateForward('private-reschedule', {
      ...this.subject!,
      ...source,
      mark: this.mark,
    });
}
