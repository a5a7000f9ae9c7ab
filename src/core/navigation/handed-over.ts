import { inject } from '@angular/core';
import { CustomNavController } from './custom-nav-controller';
import type { ScreenParams } from './screen-params';

/**
 * A parameter that counts when the screen is first entered only: the initial value of a field.
 * Entry hooks read the others with `getParam`, since they run again at each return to the screen.
 */
export function handedOver<Route extends keyof ScreenParams, Name extends keyof ScreenParams[Route] & string>(
  route: Route,
  name: Name,
): NonNullable<ScreenParams[Route][Name]> | null {
  return inject(CustomNavController).getParam(route, name);
}
