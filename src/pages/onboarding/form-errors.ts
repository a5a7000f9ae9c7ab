/** Stands above the button of a form that is too long to show its invalid fields at the same time. */
export const FORM_HAS_ERRORS = 'There were errors in your submission.  Please scroll up to fix errors.';
