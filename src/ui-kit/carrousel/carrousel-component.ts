/*
 * Keeps the active slide in step with the scroll position of the row. The scroll position leads:
 * `followScroll` derives the index from it and reports changes, while `show` merely scrolls. Both
 * rely on `slideWidth`, so they agree on where a slide begins.
 */
import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  contentChildren,
  ElementRef,
  input,
  output,
  signal,
  TemplateRef,
  viewChild,
} from '@angular/core';
import { DeroCarrouselDirective } from './dero-carrousel-directive';

/** Row of slides to swipe through; each template marked `deroCarrousel` is one. */
@Component({
  selector: 'dero-carrousel',
  imports: [NgTemplateOutlet],
  templateUrl: './carrousel-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CarrouselComponent {
  /**
   * May be a fraction, to let the next slide peek in. Five slides at 2 per view give ceil(5 - 2) +
   * 1 = 4 stops.
   */
  readonly slidesPerView = input(1);
  readonly slideIndexDidChange = output<number>();

  protected readonly templates = contentChildren<DeroCarrouselDirective, TemplateRef<unknown>>(
    DeroCarrouselDirective,
    { read: TemplateRef, descendants: true },
  );
  protected readonly activeIndex = signal(0);
  private readonly slides = viewChild.required<ElementRef<HTMLElement>>('slides');

  /** Slides that can stand first in the row. */
  protected readonly stops = computed(() =>
    Array.from(
      { length: Math.ceil(this.templates().length - this.slidesPerView()) + 1 },
      (_, index) => index,
    ),
  );

  protected followScroll(): void {
    // Rounding switches halfway: with slides 300 pixels wide, a scroll of 160 gives 0.53 and so
    // index 1.
    const index = Math.round(this.slides().nativeElement.scrollLeft / this.slideWidth());
    // Scrolling calls this many times per slide; the screen hears only of a changed index.
    if (index !== this.activeIndex()) {
      this.activeIndex.set(index);
      this.slideIndexDidChange.emit(index);
    }
  }

  protected show(index: number): void {
    this.slides().nativeElement.scrollTo({ left: index * this.slideWidth(), behavior: 'smooth' });
  }

  private slideWidth(): number {
    return this.slides().nativeElement.clientWidth / this.slidesPerView();
  }
}
