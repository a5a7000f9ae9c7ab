import { booleanAttribute, Directive, inject, Injector, input } from '@angular/core';

/** Opens the host's picture in a viewer over the whole window. */
@Directive({
  selector: '[imageViewer]',
  host: {
    '[style.cursor]': "disabled() ? null : 'zoom-in'",
    '[attr.role]': "disabled() ? null : 'button'",
    '[attr.tabindex]': 'disabled() ? null : 0',
    '[attr.aria-label]': "alt() || 'Enlarge photo'",
    '(click)': 'viewImage()',
    '(keydown.enter)': 'viewImage()',
    '(keydown.space)': '$event.preventDefault(); viewImage()',
  },
})
export class ImageViewerDirective {
  private readonly injector = inject(Injector);

  readonly src = input<string>();
  readonly alt = input('');
  readonly disabled = input(false, { transform: booleanAttribute });
  /** A URL to show in the viewer in place of `src`. */
  readonly customSrc = input('', { alias: 'imageViewer' });

  protected async viewImage(): Promise<void> {
    if (this.disabled()) {
      return;
    }
    const { openImageViewer } = await import('./image-viewer-component');
    openImageViewer(this.injector, { src: this.customSrc() || this.src(), alt: this.alt() });
  }
}
