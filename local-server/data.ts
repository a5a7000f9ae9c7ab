import type { CertificationStep } from '@/core/session/certification';
import type { DisabledZipcode, MeRecord } from '@/core/session/me';

/** What the server keeps for one pro: few entities, each stored once; the answers are views of them. */
export interface Data {
  me: MeRecord;
  /** An address that waits to be confirmed. */
  newEmail?: string;
  steps: Record<CertificationStep, StepState>;
  disabledZipcodes: DisabledZipcode[];
  /** Pairs that the application stores with the account. */
  metadata: { key: string; value: string }[];
}

export interface StepState {
  state: '' | 'pending' | 'rejected' | 'complete';
  /** How often a pending state was read. */
  reads: number;
}
