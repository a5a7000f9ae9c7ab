import { lazyGuard } from '@/core/navigation/lazy-guard';
import type { RouteEntry } from '@/core/navigation/route-entry';
import { AlreadyAuthenticatedGuard } from '@/core/session/already-authenticated-guard';
import { AuthGuard } from '@/core/session/auth-guard';
import { IncompleteRegisterGuard } from '@/core/session/incomplete-register-guard';

const syncData = lazyGuard(async () => (await import('@/workflow/sync-data-guard')).SyncDataGuard);

/** Puts the guards that an entry's flags stand for in front of its own. */
export function configureRouteGuards(entry: RouteEntry): void {
  const guards = [
    ...(entry.public ? [] : [AuthGuard]),
    ...(entry.skipWhenAuthenticated ? [AlreadyAuthenticatedGuard] : []),
    ...(entry.syncData ? [syncData] : []),
    ...(entry.redirectWhenIncompleteRegister ? [IncompleteRegisterGuard] : []),
  ];
  // The guards also run when the current URL is opened again.
  entry.runGuardsAndResolvers = 'always';
  if (guards.length) entry.canActivate = [...guards, ...(entry.canActivate ?? [])];
}
