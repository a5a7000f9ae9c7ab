/*
 * Registers a new pro, logs the new account in and stores the answers about clients and team.
 * onSubmit checks the form and runs createAccount, which relies on signUp for the token, the
 * registration and the login, in that order. Only then are the profile loaded, the answers saved
 * and the welcome shown. The route and the values handed over decide whether the e-mail field
 * starts filled, and a validation token also locks it.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { Platform } from '@ionic/angular/platform';
import { StatementBoxComponent } from '@/components/cards/statement-box/statement-box-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AppConfig } from '@/core/app-config';
import { failureText } from '@/core/gateway/failure';
import { Logger } from '@/core/gateway/logger';
import { FormBase } from '@/core/loading/form-base';
import { Dialogs } from '@/core/navigation/dialogs';
import { handedOver } from '@/core/navigation/handed-over';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { Auth } from '@/core/session/auth';
import { Authenticated } from '@/core/session/authenticated';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { FormValidators } from '@/utils/form-validators';
import { markup } from '@/utils/markup';

const WELCOME = {
  header: 'Thanks for Signing Up!',
  body: markup`DERO lets you manage your existing clients and get new clients for free!        We know your work is hard, and its our mission to help.        <br><br>        Make sure to check out the "Getting Started" steps on the dashboard for more details,        and if you ever need help, contact our Concierge team.`,
  buttonText: 'Go To Dashboard',
  buttonRoute: 'dashboard',
};
/**
 * Two wordings for the same refusal. createAccount compares them with the whole failure text, so a
 * wording that differs by one character is passed on as it came.
 */
const TAKEN = ['This e-mail already exists on our DB', 'Validation failed: Email has already been taken'];

/** Signs a new pro up and in. */
@Component({
  selector: 'create-account',
  imports: [
    DeroUiComponentsModule,
    NgTemplateOutlet,
    ReactiveFormsModule,
    StatementBoxComponent,
    TopNavComponent,
  ],
  templateUrl: './onboarding-create-account-page.html',
  styleUrl: './onboarding-create-account-page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OnboardingCreateAccountPage extends FormBase {
  private readonly auth = inject(Auth);
  private readonly authenticated = inject(Authenticated);
  private readonly dialogs = inject(Dialogs);
  private readonly inAppBrowserUtils = inject(InAppBrowserUtils);
  private readonly logger = inject(Logger);
  private readonly me = inject(Me);
  /**
   * Read once, and placed above validationToken and signupForm because their initializers use it.
   */
  private readonly route = inject(ActivatedRoute).snapshot.paramMap;

  protected readonly isMobile = inject(Platform).is('mobile');
  protected readonly salesEmail = AppConfig.SALES_EMAIL;
  protected readonly hasClientsItems = [
    { value: 'no', viewValue: 'No clients yet' },
    { value: 'yes', viewValue: 'Yes I have existing clients' },
  ];
  protected readonly aboutTeamItems = [
    { value: 'me', viewValue: 'Just me' },
    { value: 'others', viewValue: 'Me + others (anyone you might work with or send jobs to)' },
  ];
  protected readonly quotes = [
    {
      picture: 'images/pro-1.svg',
      text: 'In one week I earned over $1,000 more, all with clients who booked me on DERO.',
      name: 'Maria S.',
    },
    {
      picture: 'images/pro-2.svg',
      text: 'I set my preferences once. Now only clients who match my rules can book me.',
      name: 'Denise W.',
    },
  ];

  /**
   * Looked up under the route's pattern, not under the actual address. It must be set before
   * signupForm, whose initializer calls givenEmail, which reads it.
   */
  protected readonly cameFromJobLink = handedOver('create-account/:email', 'cameFromJobLink');
  protected readonly isPrivateJob = handedOver('create-account/:email', 'isPrivateJob');
  /**
   * Null on the routes without that segment. When present, it locks the e-mail field and goes
   * along with the registration.
   */
  private readonly validationToken = this.route.get('emailValidationToken');
  /**
   * Disabled controls are left out of both validation and the form's value, though not out of
   * getRawValue. That is why the methods below read the raw value: a locked e-mail would otherwise
   * be missing from the registration.
   */
  protected readonly signupForm = inject(NonNullableFormBuilder).group({
    firstName: ['', Validators.required],
    lastName: ['', Validators.required],
    email: [
      { value: this.givenEmail(), disabled: !!this.validationToken },
      [Validators.required, FormValidators.validateEmail],
    ],
    password: ['', [Validators.required, Validators.minLength(8)]],
    hasClients: ['', Validators.required],
    // Asked, and so required, only of pros who have clients.
    aboutTeam: [{ value: '', disabled: true }, Validators.required],
    terms: [true, Validators.requiredTrue],
  });
  /**
   * Undefined until the first answer, since valueChanges doesn't emit the initial value.
   */
  protected readonly hasClients = toSignal(this.signupForm.controls.hasClients.valueChanges);
  protected readonly termsError = signal(false);

  constructor() {
    super();
    const { aboutTeam, hasClients } = this.signupForm.controls;
    // Disabling takes aboutTeam out of validation but keeps its value. Someone who answers "yes",
    // picks "others" and then changes to "no" can submit, with "others" still in the raw value;
    // buildMetaDataPayload therefore looks at hasClients first.
    hasClients.valueChanges.subscribe((answer) =>
      answer === 'yes' ? aboutTeam.enable() : aboutTeam.disable(),
    );
  }

  protected readonly onSubmit = (): Promise<void> => {
    // Set on each try, before the form is submitted, so that the message about the terms appears
    // or goes away with the present state of the box.
    this.termsError.set(!this.signupForm.getRawValue().terms);
    return this.submit(this.signupForm, () => this.createAccount());
  };

  protected openAgreement(): void {
    this.inAppBrowserUtils.openUrl(AppConfig.AGREEMENT_URL);
  }

  /**
   * Uses the address in the path only if a validation token or a job link comes with it. With an
   * address alone the field starts empty, and a missing address also gives an empty string rather
   * than null.
   */
  private givenEmail(): string {
    return ((this.validationToken || this.cameFromJobLink) && this.route.get('email')) || '';
  }

  /**
   * The steps build on each other: the profile can be loaded only after signUp has logged in, and
   * the answers are saved for the account that is then active. The welcome comes last, so it
   * appears only if everything before it went through.
   */
  private async createAccount(): Promise<void> {
    try {
      await this.signUp();
      await this.authenticated.onAuthenticated(await this.me.fetchWithoutCache());
      await this.me.addMetaData(this.buildMetaDataPayload());
      await this.dialogs.pushResult(WELCOME);
    } catch (failure) {
      // Logs the original failure, because the error thrown below may replace it with a friendlier
      // text.
      this.logger.error(failure);
      throw TAKEN.includes(failureText(failure))
        ? new Error(
            'There is already an account under this email. Please log in there or use a different email.',
          )
        : failure;
    }
  }

  /**
   * Works with two tokens in turn: getToken obtains the one under which the registration is sent,
   * then login replaces it with that of the new account.
   */
  private async signUp(): Promise<void> {
    const { email, password } = this.signupForm.getRawValue();
    try {
      await this.auth.getToken();
      await this.me.signUp(this.getFormData());
      await this.auth.login({ username: email, password });
    } catch (failure) {
      // The visitor would count as signed in with the token that only serves signing up.
      this.auth.removeTokenData();
      // Thrown on so that createAccount stops before it loads a profile, and can translate the
      // text.
      throw failure;
    }
  }

  /**
   * Spreading a null token adds nothing, so without a token the key email_validation_token is
   * absent instead of null.
   */
  private getFormData(): object {
    const { firstName, lastName, email, password } = this.signupForm.getRawValue();
    return {
      first_name: firstName,
      last_name: lastName,
      email,
      password,
      ...(this.validationToken && { email_validation_token: this.validationToken }),
    };
  }

  /**
   * The answers travel as a JSON string under one fixed key. For "yes" and "me" the string holds
   * two entries; for "no" it holds just the first.
   */
  private buildMetaDataPayload(): object {
    const { hasClients, aboutTeam } = this.signupForm.getRawValue();
    const answers = [
      { question: 'Do you already have existing Clients you work with?', answer: hasClients },
      ...(hasClients === 'yes' ? [{ question: 'What does your team look like?', answer: aboutTeam }] : []),
    ];
    return { key: 'pa-create-account-page', value: JSON.stringify(answers) };
  }
}
