/*
 * Edits the name and description of the pro's team in a form of two required fields. Entering the
 * page copies the navigation parameters into the form. Saving sends both fields to the team API,
 * publishes them on the event bus, then shows a result whose button takes the route that the
 * opener passed in.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { Team } from '@/api/team';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Events } from '@/core/bus/events';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { NAME_VALIDATORS, RESERVED_WORD_ERROR } from '../website-names';

/** Changes the name and description of the pro's business, which are those of the pro's team. */
@Component({
  selector: 'website-business-detail',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  templateUrl: './website-business-detail-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class WebsiteBusinessDetailPage extends FormBase {
  private readonly events = inject(Events);
  private readonly navController = inject(CustomNavController);
  private readonly team = inject(Team);

  protected readonly form = inject(NonNullableFormBuilder).group({
    businessName: ['', NAME_VALIDATORS],
    businessDescription: ['', Validators.required],
  });
  /**
   * Stays undefined when the opener names no route, and the result screen is then given none.
   */
  private successPageRoute?: string;

  protected readonly reservedWordError = RESERVED_WORD_ERROR;

  ionViewWillEnter(): void {
    const params = this.navController.getParams('website-business-detail');
    if (!params) return;
    this.successPageRoute = params.successPageRoute;
    // setValue throws if a control's value is undefined, so an absent name or description needs a
    // fallback.
    this.form.setValue({ businessName: params.name ?? '', businessDescription: params.description ?? '' });
  }

  protected readonly saveChanges = () =>
    this.submit(this.form, async () => {
      const { businessName, businessDescription } = this.form.getRawValue();
      const details = { name: businessName, description: businessDescription };
      await this.team.updateMyTeamDetail(details);
      // Published only once the update has resolved: a rejected update skips both this event and
      // the result screen.
      this.events.publish('team-details:updated', { details });
      await this.showResult({
        header: 'Detail Updated',
        body: 'This detail will now display on your website.',
        buttonText: 'Ok',
        buttonRoute: this.successPageRoute,
      });
    });
}
