import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  EventEmitter,
  inject,
  input,
  OnInit,
  Output,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { debounceTime, fromEvent, map } from 'rxjs';

const PHONE_WIDTH = 884;

/** Content block of a screen; leaves room for the bottom navigation and reports its own height. */
@Component({
  selector: 'dero-wrapper',
  template: `<ng-content />`,
  host: { '[class.desktop]': 'desktop()', '[class.mobile]': '!desktop()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WrapperComponent implements OnInit {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);

  readonly hasBottomNav = input(false, { transform: booleanAttribute });
  @Output() readonly contentHeight = new EventEmitter<number>();

  private readonly windowSize = toSignal(
    fromEvent(window, 'resize').pipe(
      debounceTime(300),
      map(() => window.innerWidth),
    ),
    { initialValue: window.innerWidth },
  );

  protected readonly desktop = computed(() => this.windowSize() > PHONE_WIDTH || !this.hasBottomNav());

  ngOnInit(): void {
    if (!this.contentHeight.observed) {
      return;
    }
    const observer = new ResizeObserver(() => this.contentHeight.emit(this.element.offsetHeight));
    observer.observe(this.element);
    this.destroyRef.onDestroy(() => observer.disconnect());
  }
}
