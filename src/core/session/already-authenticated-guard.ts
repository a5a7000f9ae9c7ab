/*
 * Refuses the route when a token is stored and leads to the dashboard instead; a visitor without
 * one passes.
 */
import { inject, Injectable } from '@angular/core';
import type { CanActivate } from '@angular/router';
import { CustomNavController } from '../navigation/custom-nav-controller';
import { Auth } from './auth';

/** Keeps signed-in pros out of the sign-in screens. */
@Injectable({ providedIn: 'root' })
export class AlreadyAuthenticatedGuard implements CanActivate {
  private readonly auth = inject(Auth);
  private readonly navController = inject(CustomNavController);

  async canActivate(): Promise<boolean> {
    const authenticated = this.auth.isAuthenticated();
    // Not awaited, so the guard answers at once and the new navigation takes the place of the
    // refused one.
    if (authenticated) void this.navController.navigateRoot('dashboard');
    return !authenticated;
  }
}
