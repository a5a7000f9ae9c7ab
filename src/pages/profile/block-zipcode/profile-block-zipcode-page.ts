/*
 * Takes a zip code and a choice about current jobs, and sends the block through Sender together
 * with a way to look up blocks that already exist. The result screen follows once sending has
 * succeeded.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { Sender } from '@/core/gateway/sender';
import { FormBase } from '@/core/loading/form-base';
import { MultipleCountryService } from '@/core/place/multiple-country-service';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Keeps marketplace clients of one zip code from booking the pro. */
@Component({
  selector: 'block-zipcode',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  templateUrl: './profile-block-zipcode-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ProfileBlockZipcodePage extends FormBase {
  private readonly me = inject(Me);
  private readonly sender = inject(Sender);

  /**
   * The zip code is checked by the US rules, whatever the pro's own country. The non-nullable
   * builder makes a reset return to '' and false, not null.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({
    zipcode: ['', inject(MultipleCountryService).getCountrySettings('US').validator],
    unassign: false,
  });

  protected readonly block = () =>
    this.submit(this.form, async () => {
      const { zipcode, unassign } = this.form.getRawValue();
      const content = { zipcode, unassign_current_jobs: unassign };
      await this.sender.sendOnce({
        name: 'blocked-zipcode',
        form: this.mark,
        content,
        text: `the block of ${zipcode}`,
        // Gives the ids of existing blocks for the sent zip code as strings, or an empty array.
        // With block 7 on 60601 and block 9 on 60602, a sent 60601 gives ['7'].
        lookUp: async (sent) =>
          (await this.me.getDisabledZipcodes()).flatMap((block) =>
            block.zipcode === sent.zipcode ? [`${block.id}`] : [],
          ),
        // Sends the same content object that Sender was given, so the lookup and the request
        // concern the same zip code.
        send: () => this.me.disableZipcode(content),
      });
      await this.showResult({
        header: `Zipcode ${zipcode} Blocked`,
        body: 'Clients can no longer book jobs in this zipcode.',
        buttonText: 'Ok',
        buttonRoute: 'profile/location',
      });
    });
}
