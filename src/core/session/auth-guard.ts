import { inject, Injectable } from '@angular/core';
import type { CanActivate } from '@angular/router';
import { CustomNavController } from '../navigation/custom-nav-controller';
import { Auth } from './auth';

/** Lets signed-in pros through. */
@Injectable({ providedIn: 'root' })
export class AuthGuard implements CanActivate {
  private readonly auth = inject(Auth);
  private readonly navController = inject(CustomNavController);

  // The router never starts the guards after one that refuses at once.
  async canActivate(): Promise<boolean> {
    const authenticated = this.auth.isAuthenticated();
    if (!authenticated) void this.navController.navigateRoot('introduction');
    return authenticated;
  }
}
