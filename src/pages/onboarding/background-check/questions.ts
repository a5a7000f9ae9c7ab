/*
 * Defines the questions as plain data, from which the background check page builds its form
 * controls and validation. Adding an entry here adds a required question there.
 */
import { helpCentre } from '@/core/help-centre';

/**
 * The name becomes the key of the form control, so it must be unique; of two questions sharing
 * one, just a single control would remain.
 */
interface Question {
  name: string;
  label: string;
  /**
   * The answer that keeps the pro from continuing. The other one is the only answer the form
   * accepts, so the wording of the label decides which to put here.
   */
  disqualifying: 'yes' | 'no';
  /** Shown while the disqualifying answer is chosen. */
  message: string;
  /**
   * Left out where there is no help page to point to.
   */
  learnMore?: string;
}

/** What a pro confirms before a background check. The answers are never sent. */
export const QUESTIONS: Question[] = [
  {
    name: 'directDeposit',
    label: 'Can you accept direct deposits?',
    disqualifying: 'no',
    message: 'You must be setup to accept direct deposits to accept payments.',
    learnMore: helpCentre('pros/payouts', 'where-are-payouts-sent'),
  },
  {
    name: 'smartPhone',
    label: 'Do you have a smartphone?',
    disqualifying: 'no',
    message: 'You must have a smartphone.',
  },
  { name: 'car', label: 'Do you have a car?', disqualifying: 'no', message: 'You must have a car.' },
  {
    name: 'felony',
    label:
      'Do you have a felony or misdemeanor related to theft or violence on your background check? If so, do not apply, platform rules do not allow it and we do check thoroughly.',
    disqualifying: 'yes',
    message: 'Applicants with felonies are not allowed.',
    learnMore: helpCentre('pros/certifications', 'background-check'),
  },
  {
    name: 'allergies',
    label: 'Do you have allergies that would prevent you from going to homes (including dog/cat allergies)?',
    disqualifying: 'yes',
    message: 'We cannot accommodate allergies that might prevent going to homes at this time.',
  },
  {
    name: 'english',
    label: 'Do you read and speak English well enough to understand Client notes?',
    disqualifying: 'no',
    message: 'Applicants must be able to read and speak English to apply.',
  },
];
