import type { MeRecord } from '@/core/session/me';

/** The same steps bring back a paused pro and one whose certification is no longer valid. */
export interface WizardMode {
  title: string;
  addressLeadIn: string;
  scheduleLeadIn: string;
  /** Becomes the root once the hours are saved. */
  lastStep?: 'unpause' | 'reapply';
}

export function wizardMode({ user }: MeRecord): WizardMode {
  switch (user.state) {
    case 'ruzurozoro_paused':
      return {
        title: 'Unpause Account',
        addressLeadIn: 'Your account is paused. To unpause your account, confirm your address:',
        scheduleLeadIn: 'To un-pause, ',
        lastStep: 'unpause',
      };
    case 'inactive':
      return {
        title: 'Request Certification',
        addressLeadIn:
          'Your certification is no longer valid. To re-request certification, confirm your address:',
        scheduleLeadIn: 'To re-request certification, ',
        lastStep: 'reapply',
      };
    default:
      return { title: 'Unpause Account', addressLeadIn: '', scheduleLeadIn: '' };
  }
}
