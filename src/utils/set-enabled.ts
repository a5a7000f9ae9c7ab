import type { AbstractControl } from '@angular/forms';

/** For a field that is hidden at times: a disabled control keeps its value but isn't validated. */
export function setEnabled(control: AbstractControl, enabled: boolean): void {
  if (enabled) control.enable();
  else control.disable();
}
