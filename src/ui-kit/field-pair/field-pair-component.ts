import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Keeps fields that belong together in one block. */
@Component({
  selector: 'dero-field-pair',
  template: `<div><ng-content /></div>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FieldPairComponent {}
