import { booleanAttribute, ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { WindowService } from '@/utils/window-service';

/** Content block of a screen; on phones it ends clear of the bottom navigation. */
@Component({
  selector: 'dero-wrapper',
  template: `<ng-content />`,
  host: { '[class.desktop]': 'desktop()', '[class.mobile]': '!desktop()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WrapperComponent {
  private readonly window = inject(WindowService);

  readonly hasBottomNav = input(false, { transform: booleanAttribute });

  protected readonly desktop = computed(() => this.window.isDesktopRes() || !this.hasBottomNav());
}
