/** Shown above the button of a long form, whose invalid fields may be scrolled out of view. */
export const FORM_HAS_ERRORS = 'There were errors in your submission.  Please scroll up to fix errors.';
