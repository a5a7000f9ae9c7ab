import type { Observable, Subject } from 'rxjs';
import type { Markup } from '@/utils/markup';

/** What the result screen shows, as a route. */
export interface Result {
  header?: string;
  body?: string | Markup;
  learnMoreLink?: string;
  buttonText?: string;
  /** Becomes the root when the button is tapped; without it the button goes back. */
  buttonRoute?: string;
}

/** The same as a dialog, which can carry actions too. */
export interface ResultDialog extends Result {
  customAction?: () => unknown;
  /** Raised just before the main button acts. */
  actionSubject?: Subject<void>;
  secondButtonText?: string;
  secondCustomAction?: () => unknown;
  /** Closes the dialog when it emits true. */
  dismiss?: Observable<boolean>;
}
