/*
 * Edits the last segment of the website's address. The current suffix arrives as a navigation
 * parameter and fills the single field. Saving sends it as url_suffix, then shows the full new
 * address, built by the same helper that makes the label.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { Team } from '@/api/team';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { NAME_VALIDATORS, RESERVED_WORD_ERROR, websiteUrl } from '../website-names';

/** Changes the last segment of the URL of the pro's website. */
@Component({
  selector: 'website-url',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  templateUrl: './website-url-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class WebsiteUrlPage extends FormBase {
  private readonly navController = inject(CustomNavController);
  private readonly team = inject(Team);

  protected readonly form = inject(NonNullableFormBuilder).group({ url: ['', NAME_VALIDATORS] });

  protected readonly label = websiteUrl('');
  protected readonly reservedWordError = RESERVED_WORD_ERROR;

  ionViewWillEnter(): void {
    const params = this.navController.getParams('website-url');
    // The fallback keeps undefined away from setValue, which would throw on it. Without parameters
    // the field is left as it was.
    if (params) this.form.setValue({ url: params.url ?? '' });
  }

  protected readonly saveChanges = () =>
    this.submit(this.form, async () => {
      const { url } = this.form.getRawValue();
      // If this rejects, the result below isn't reached, so the pro isn't told of an address that
      // wasn't saved.
      await this.team.updateMyTeamUrl({ url_suffix: url });
      await this.showResult({
        header: 'URL Updated',
        body: `You can now access your website at ${websiteUrl(url)}`,
        buttonText: 'Ok',
        buttonRoute: 'website',
      });
    });
}
