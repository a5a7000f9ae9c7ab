import { inject } from '@angular/core';
import { CustomNavController } from './custom-nav-controller';

/**
 * A parameter that counts when the screen is first entered only: the initial value of a field.
 * Entry hooks read the others with `getParam`, since they run again at each return to the screen.
 */
export function handedOver<T>(name: string): T | null {
  return inject(CustomNavController).getParam<T>(name);
}
