/*
 * Renders the rows it is given and reports taps, leaving all navigation to the page around it. The
 * content of a row is written once as a template and placed into one of two buttons, because a row
 * with hideArrow gets no action handler at all. The component stores nothing itself: the count and
 * the marks follow from the cards passed in.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import {
  TutorialVideoComponent,
  type VideoTopic,
} from '@/components/cards/tutorial-video/tutorial-video-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { type ChecklistCard, countCompleted } from './checklist-cards';

/** An introduction, the count of finished steps, and a row for each step. */
@Component({
  selector: 'onboarding-checklist',
  imports: [DeroUiComponentsModule, NgTemplateOutlet, TitledAlertComponent, TutorialVideoComponent],
  template: `
    @if (video(); as topic) {
      <tutorial-video class="alone" [topic]="topic" />
    }
    <dero-row class="no-padding" align="center"><dero-text [body]="introduction()" /></dero-row>
    <dero-row class="no-padding" align="center">
      <dero-text [header]="completedCount() + '/' + cards().length + ' Completed'" />
    </dero-row>
    @for (card of cards(); track card.linkPage) {
      <dero-card>
        @if (card.notice; as notice) {
          <titled-alert icon="alert-circle" [heading]="notice" />
        }
        @if (card.hideArrow) {
          <dero-card-button hideArrow><ng-container [ngTemplateOutlet]="row" /></dero-card-button>
        } @else {
          <dero-card-button (action)="goToPage.emit(card.linkPage)">
            <ng-container [ngTemplateOutlet]="row" />
          </dero-card-button>
        }
      </dero-card>
      <ng-template #row>
        <dero-row>
          <dero-image class="header-size" [src]="marks[card.state].src" [alt]="marks[card.state].alt" />
          <dero-text [header]="card.header" />
        </dero-row>
        <dero-row><dero-text [body]="card.body" /></dero-row>
      </ng-template>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-m);
    }
    titled-alert + dero-card-button {
      margin-bottom: -12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChecklistComponent<Page extends string> {
  /**
   * Without a topic the video is left out altogether.
   */
  readonly video = input<VideoTopic>();
  readonly introduction = input.required<string>();
  /**
   * Pass a new array to change the rows. Changing the old one in place would not notify the
   * signal, and the count would stay as it was.
   */
  readonly cards = input.required<ChecklistCard<Page>[]>();
  /**
   * Emits the linkPage of the tapped row. The type parameter carries the parent's own page names
   * through, so its handler receives a checked union instead of a plain string.
   */
  readonly goToPage = output<Page>();

  /**
   * The template looks up a mark by card.state, so each possible state needs an entry here.
   */
  protected readonly marks = {
    complete: { src: 'icons/checkbox.svg', alt: 'Complete' },
    pending: { src: 'icons/reload-outline.svg', alt: 'Pending' },
    open: { src: 'icons/square-outline.svg', alt: '' },
  };

  /**
   * With four rows of which two are complete and one is pending, the heading reads "2/4
   * Completed".
   */
  protected readonly completedCount = computed(() => countCompleted(this.cards()));
}
