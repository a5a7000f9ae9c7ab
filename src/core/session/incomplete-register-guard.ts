/*
 * Decides from the certification record whether a route may open, and otherwise starts a
 * navigation elsewhere and returns false. The route's data has to carry title and requirement,
 * which are cast without a check and also build the path of the fallback screen.
 */
import { inject, Injectable } from '@angular/core';
import type { ActivatedRouteSnapshot, CanActivate } from '@angular/router';
import { CustomNavController } from '../navigation/custom-nav-controller';
import { Certification, type CertificationRecord } from './certification';

export type Requirement = 'existing_clients' | 'go_live' | 'bookable_times';

/** Opens a screen only when the certification step that it needs is done; else shows what is missing. */
@Injectable({ providedIn: 'root' })
export class IncompleteRegisterGuard implements CanActivate {
  private readonly certification = inject(Certification);
  private readonly navController = inject(CustomNavController);

  async canActivate({ data }: ActivatedRouteSnapshot): Promise<boolean> {
    const { title, requirement } = data as { title: string; requirement: Requirement };
    try {
      if (this.meets(await this.certification.getCertifications(), requirement)) return true;
      void this.navController.navigateForward(`complete-your-register/${title}/${requirement}`);
    } catch {
      // Without a record no missing step can be named, so the pro goes to the root instead.
      void this.navController.navigateRoot('');
    }
    return false;
  }

  private meets({ existing_clients, steps }: CertificationRecord, requirement: Requirement): boolean {
    // existing_clients is a flag derived from four steps and no step itself, so steps has no entry
    // for it.
    return requirement === 'existing_clients' ? existing_clients : steps[requirement] === 'complete';
  }
}
