import type { PayoutMethod } from '@/api/bank-info';
import type { PaymentBalance, PaymentItem } from '@/api/dashboard';
import type { WaivableFeeDay } from '@/api/fee-waivers';
import type { RouteEntry } from '@/core/navigation/route-entry';

declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    'confirm-fee-waive': { fee: WaivableFeeDay };
    'current-balance': { paymentBalance: PaymentBalance };
    'edit-payout-settings': { currentPayoutSetting?: PayoutMethod; cameFromOnboardingPage?: boolean };
    'item-detail': { item: PaymentItem; clientId?: number };
    'payout-settings-detail': { payoutSetting: PayoutMethod; alreadyHasBank?: boolean };
  }
}

export const payoutsRoutes: RouteEntry[] = [
  {
    path: 'past-weekly-job-history',
    loadComponent: () => import('./past-weekly-job-history/past-weekly-job-history-page'),
  },
  { path: 'confirm-fee-waive', loadComponent: () => import('./fee-waivers/confirm-fee-waive-page') },
  { path: 'item-detail', loadComponent: () => import('./item-detail/item-detail-page') },
  { path: 'past-payout/:paymentId', loadComponent: () => import('./past-payout/past-payout-page') },
  { path: 'payout-settings', loadComponent: () => import('./payout-settings/payout-settings-page') },
  {
    path: 'edit-payout-settings',
    loadComponent: () => import('./payout-settings/payout-settings-edit-page'),
  },
  {
    path: 'payout-settings-detail',
    loadComponent: () => import('./payout-settings/payout-settings-detail-page'),
  },
  { path: 'payouts', loadComponent: () => import('./payouts/payouts-page') },
  { path: 'current-balance', loadComponent: () => import('./current-balance/current-balance-page') },
  { path: 'waive-fee', loadComponent: () => import('./fee-waivers/waive-fee-page') },
];
