import { Directive } from '@angular/core';

/** Marks a template inside a carrousel as one slide. */
@Directive({ selector: '[deroCarrousel]' })
export class DeroCarrouselDirective {}
