/*
 * Runs the notice through pairs of status and role and compares the text it renders. Each row
 * holds the status, the role, the member's name and the expected text, where an empty text means
 * no notice.
 */
import { TestBed } from '@angular/core/testing';
import { DelegationNoticeComponent } from './delegation-notice-component';

describe('DelegationNoticeComponent', () => {
  // The empty name and null are separate cases: the first is replaced within the usual sentence,
  // the second gets a sentence of its own.
  it.each([
    [
      'requested',
      'delegator',
      'Marcus',
      'You requested that Marcus accept this job. We sent an email to m@x.com',
    ],
    ['requested', 'delegator', '', 'You requested that a newly invited team member accept this job.'],
    [
      'requested',
      'delegator',
      null,
      'You invited a new team member and requested that they accept this job.',
    ],
    ['requested', 'delegatee', 'Marcus', ''],
    ['accepted', 'delegatee', 'Marcus', 'delegated to you by Olivia.  All payment will be made to them.'],
    [
      'accepted',
      'delegator',
      'Marcus',
      'You delegated this job to Marcus.  All payment will be made to you.',
    ],
    ['cancelled', 'delegator', 'Marcus', ''],
  ])('tells of a %s job to its %s, the member being "%s"', (status, role, name, text) => {
    const fixture = TestBed.createComponent(DelegationNoticeComponent);
    const delegation = { status, role, delegator: { name: 'Olivia' }, delegatee: { name, email: 'm@x.com' } };
    fixture.componentRef.setInput('delegation', delegation);
    // The sentence for a null name needs the headed form. The required date stays unset, as it is
    // read only when the delegation is being ended.
    fixture.componentRef.setInput('headed', true);
    fixture.detectChanges();
    const shown = fixture.nativeElement.textContent;
    // Every string contains the empty one, so a missing notice needs the exact comparison.
    if (text) expect(shown).toContain(text);
    else expect(shown).toBe('');
  });
});
