/*
 * Prepares an e-mail with a link to the client's personal page and sends it on submit, after which
 * the client's page opens. The client comes as a navigation parameter; the team's URL suffix and
 * the pro's name are loaded to fill in the text, which can be edited before sending. An e-mail
 * address is asked for, and stored, only if the client has none.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { PrivateClient, type PrivateCustomer } from '@/api/private-client';
import { Team } from '@/api/team';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadFailureComponent } from '@/components/loading/load-failure/load-failure-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { AppConfig } from '@/core/app-config';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { FormValidators } from '@/utils/form-validators';

/** Offers to e-mail a new client the link to their own page. */
@Component({
  selector: 'client-added-page',
  imports: [
    DeroUiComponentsModule,
    LoadFailureComponent,
    LoadPlaceholderComponent,
    ReactiveFormsModule,
    TopNavComponent,
  ],
  templateUrl: './client-added-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ClientAddedPage extends Timeout {
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);
  private readonly team = inject(Team);

  protected readonly client = this.navController.getParam('client-added', 'client', true);
  /**
   * Settled once from the client that was passed in. It decides both whether the field is
   * validated and whether sendEmail stores its value.
   */
  protected readonly isMissingEmail = !this.client?.email;
  /**
   * For a client with a known address the email control stays empty and has no validators, so it
   * can't hold up the form.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({
    email: ['', this.isMissingEmail ? [Validators.required, FormValidators.validateEmail] : []],
    subject: ['', Validators.required],
    body: ['', Validators.required],
  });

  @Loading()
  override async ionViewWillEnter(): Promise<void> {
    const { client } = this;
    if (!client) return;
    // Both answers are needed for the body, so one failed request fails the whole load.
    await this.loadScreen(
      () => Promise.all([this.team.getMyTeam(), this.me.load()]),
      ([{ url_suffix }, { profile }]) =>
        this.form.patchValue({
          subject: 'My New Website for Booking',
          body: getBody(client, url_suffix, profile.name),
        }),
    );
  }

  protected readonly sendEmail = () =>
    this.submit(this.form, async () => {
      const { id } = this.client!;
      const { email, subject, body } = this.form.getRawValue();
      // Must come before sending: the request below names only the customer and carries no e-mail
      // address.
      if (this.isMissingEmail) await this.privateClient.updatePrivateClient({ email }, id);
      await this.privateClient.sendClientEmail({
        customer_id: id,
        subject,
        body,
        content_type: 'text/plain',
      });
      // After the pro has left, a message reports the success and no navigation takes place.
      if (!this.isActive) return this.showResult({ header: 'Email Sent' });
      await this.goToClientPage();
    });

  /**
   * Replaces the history entry of this screen, so that going back from the client's page doesn't
   * lead here again.
   */
  protected readonly goToClientPage = () =>
    this.navController.navigateForward(`private-client/${this.client!.id}`, undefined, { replaceUrl: true });
}

function getBody(
  { first_name, client_hub_uuid }: PrivateCustomer,
  urlSuffix: string | null,
  proName: string,
): string {
  // Joined with blank lines between the paragraphs. The trim is for a missing first name: "Ann"
  // gives "Hi Ann", and null gives "Hi" without a trailing space.
  return [
    `Hi ${first_name ?? ''}`.trim(),
    "Here is a link to my website with a personal page for you where you can see upcoming jobs with me, see my invoices, and pay me all online. You don't have to use it, but some clients like it so I thought I would share it.",
    `${AppConfig.WEBSITE_HOST}/${urlSuffix ?? ''}/client/${client_hub_uuid}`,
    proName,
  ].join('\n\n');
}
