/*
 * Logs a pro in along two paths that meet in authorize. The form path starts at onSubmit, while
 * the link path starts in the constructor as soon as the route carries a token. Whoever is already
 * logged in is asked before a link replaces the session. authorize logs in, loads the profile
 * afresh and hands it to Authenticated, and it turns failures into the page's error message.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { Keyboard } from '@capacitor/keyboard';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { DeviceInfoProvider } from '@/core/gateway/device-info-provider';
import { actionFailureText } from '@/core/gateway/failure';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { handedOver } from '@/core/navigation/handed-over';
import { Auth, type Credentials } from '@/core/session/auth';
import { Authenticated } from '@/core/session/authenticated';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { FormValidators } from '@/utils/form-validators';

/** Signs a pro in, by e-mail and password or by the token of a link. */
@Component({
  selector: 'page-login',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  templateUrl: './login-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class LoginPage extends FormBase {
  private readonly auth = inject(Auth);
  private readonly authenticated = inject(Authenticated);
  private readonly dialogs = inject(Dialogs);
  private readonly device = inject(DeviceInfoProvider);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);

  protected readonly cameFromJobLink = handedOver('login', 'cameFromJobLink');
  protected readonly isPrivateJob = handedOver('login', 'isPrivateJob');
  /**
   * The control names are those of the credentials, because onSubmit passes the raw value to
   * authorize as it is.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({
    username: [handedOver('login', 'email') ?? '', [Validators.required, FormValidators.validateEmail]],
    password: ['', Validators.required],
  });

  constructor() {
    super();
    // Null on the plain login route, which has no token segment; the page then waits for the form.
    const token = inject(ActivatedRoute).snapshot.paramMap.get('token');
    if (token) void this.followLink({ auth_token: token });
  }

  protected readonly onSubmit = () =>
    this.submit(this.form, async () => {
      // The keyboard plugin has no web implementation, so in a browser this call would reject and
      // the login below would never run.
      if (this.device.isNativeMobile()) await Keyboard.hide();
      await this.authorize(this.form.getRawValue());
    });

  protected goToForgotPassword(): void {
    void this.navController.navigateForward('forgot-password');
  }

  /** Anybody may have sent the link, and to an account of their own. */
  private async followLink(credentials: Credentials): Promise<void> {
    // A guest has no session to lose and is logged in without a question.
    if (!this.auth.isAuthenticated()) return this.authorize(credentials);
    await this.dialogs.ask(
      {
        title: 'Log In Again?',
        body: 'You are already logged in. This link logs you out and opens the account that it was made for.',
        confirmText: 'Log In Again',
        // Backing out replaces the address of the link in the history, so that going back doesn't
        // lead to the token again.
        customBackAction: () => this.navController.navigateRoot('dashboard', undefined, { replaceUrl: true }),
      },
      async () => undefined,
      () => this.authorize(credentials),
    );
  }

  private async authorize(credentials: Credentials): Promise<void> {
    // Failures end here as a message and are not thrown on, so the promise resolves for both
    // callers even when the login failed.
    try {
      await this.auth.login(credentials);
      // Needs the session that login has just set up. The cache is passed over because a link can
      // switch accounts, and a cached profile could belong to the former one.
      await this.authenticated.onAuthenticated(await this.me.fetchWithoutCache());
    } catch (failure) {
      this.errorMessage.set(
        failure === 'invalid_grant'
          ? 'The email and password you entered did not match our records. Please double-check and try again.'
          : actionFailureText(failure),
      );
    }
  }
}
