/** The most that a client may charge a pro who cancels. */
export const CANCELLATION_FEES = [
  '$10 - Cancelling within 72 hours',
  '$20 - Cancelling within 24 hours',
  '$30 - Cancelling within 3 hours',
  '$40 - No show',
];
