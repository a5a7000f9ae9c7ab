import { Directive } from '@angular/core';

/** Marks a template inside a drag-and-drop list as one entry. */
@Directive({ selector: '[deroDragDropItem]' })
export class DeroDragDropItemDirective {}
