/*
 * Shows one of two fixed lists of advice, chosen by whether the pro's certification has gone live.
 * Entering the screen reads the certification steps through loadScreen, and the result sets the
 * certified signal. The advice is derived from that signal and from the loading state, and the
 * template takes its title and lines from it. While there is no advice yet, a placeholder stands
 * in the card's place.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Certification } from '@/core/session/certification';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/**
 * Chosen once the go_live step is complete. The template tracks lines by their text, so two equal
 * lines in a list would share a key.
 */
const WAYS_TO_EARN = {
  title: 'Top Ways To Earn',
  lines: [
    '(1) Improve your quality scores. Clients tend to book Pros with great scores.',
    '(2) Make your rates reasonable. Try a lower rate, and raise it again after your scores improve.',
    '(3) Accept credit cards. Many customers like paying by card, which can bring you more business.',
    '(4) Collect reviews. Your business looks better when your existing Clients review you.',
    '(5) Increase your availability. You get more jobs when you are bookable at the times Clients want most.',
    '(6) Increase your max drive time. Driving further brings more business, and you can shrink it again after your scores improve.',
  ],
};

/**
 * Also the fallback when the first read fails, because certified is then still false.
 */
const FIRST_CLIENTS = {
  title: 'Get Clients to Earn',
  lines: [
    'Clients from Dero are a great way to get new Clients and earn more.',
    '(1) Complete a certification process. Then Clients can book directly on your schedule or request you.',
    '(2) You set your rates, maximum driving distance, schedule and other terms.',
    '(3) You automatically compete for new Clients on your scores and rates.',
    'It is easy and costs nothing up front: you only pay a part of what you earn.',
  ],
};

/** How to get the first clients or, once live, how to earn more. */
@Component({
  selector: 'start-earning',
  imports: [DeroUiComponentsModule, LoadPlaceholderComponent, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav [title]="advice()?.title" canGoBack />
      <dero-wrapper>
        @if (advice(); as advice) {
          <dero-card>
            @for (line of advice.lines; track line) {
              <dero-row [class.extra-top-padding]="!$first"><dero-text [body]="line" /></dero-row>
            }
          </dero-card>
          @if (!certified()) {
            <dero-button text="Get New Clients from Dero" [action]="goToNewClients" />
          }
        } @else {
          <load-placeholder failure="" />
        }
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class StartEarningPage extends Timeout {
  private readonly certification = inject(Certification);
  private readonly navController = inject(CustomNavController);

  /**
   * Changed only by a successful read, so a failure on a later visit leaves the last known answer
   * in place.
   */
  protected readonly certified = signal(false);

  /** A pro whose record can't be read gets advice all the same. */
  protected readonly advice = computed(() => {
    // Undefined keeps the placeholder up. With no record and no failure there is no advice; after
    // a failed first read certified is false and FIRST_CLIENTS appears; with go_live 'complete' it
    // is WAYS_TO_EARN.
    if (!this.loaded && !this.loadFailure()) return undefined;
    return this.certified() ? WAYS_TO_EARN : FIRST_CLIENTS;
  });

  /**
   * Ionic runs this on each entry, so a certification finished elsewhere changes the advice on
   * return. Any go_live value other than 'complete' counts as not certified.
   */
  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () => this.certification.getCertifications(),
      ({ steps }) => this.certified.set(steps.go_live === 'complete'),
    );
  }

  /**
   * An arrow function, since the button receives it as a value and it must keep its this.
   */
  protected readonly goToNewClients = () => this.navController.navigateForward('new-clients');
}
