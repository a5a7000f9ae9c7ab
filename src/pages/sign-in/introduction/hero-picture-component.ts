import { ChangeDetectionStrategy, Component } from '@angular/core';

/** The picture at the head of the introduction. It is drawn in place, so that it is there with the first paint. */
@Component({
  selector: 'hero-picture',
  templateUrl: './hero-picture-component.svg',
  host: { 'aria-hidden': 'true' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HeroPictureComponent {}
