import { booleanAttribute, ChangeDetectionStrategy, Component, computed, input, OnInit } from '@angular/core';
import { ImageViewerDirective } from '../image-viewer/image-viewer-directive';
import { ImageComponent } from '../image/image-component';

/** Photo with an optional caption; a tap shows it large. */
@Component({
  selector: 'dero-photo-note',
  imports: [ImageComponent, ImageViewerDirective],
  template: `
    <dero-image class="full-width" imageViewer [src]="srcWithUniqueQuery()" />
    @if (caption()) {
      <span class="photo-caption">{{ caption() }}</span>
    }
  `,
  host: { '[class.full-width]': 'fullWidth' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PhotoNoteComponent implements OnInit {
  readonly src = input<string>();
  readonly caption = input<string>();
  readonly isFullWidth = input(false, { transform: booleanAttribute });

  protected fullWidth = false;

  /** A photo may be replaced under its old URL, which the browser would answer from its cache. */
  protected readonly srcWithUniqueQuery = computed(() => {
    const src = this.src();
    if (!src || src.includes('data:image') || src.startsWith('blob:')) {
      return src;
    }
    return `${src}${src.includes('?') ? '&' : '?'}v=${Date.now()}`;
  });

  ngOnInit(): void {
    this.fullWidth = this.isFullWidth();
  }
}
