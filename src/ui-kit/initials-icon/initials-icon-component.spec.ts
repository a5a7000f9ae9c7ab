/*
 * Checks the initials for one, two and three words, hyphens, digits, accents, brackets and a
 * missing name.
 */
import { TestBed } from '@angular/core/testing';
import { InitialsIconComponent } from './initials-icon-component';

// A hyphen starts no new word, and a lone dash gives no initial.
it.each([
  ['Ana Ruiz', 'AR'],
  ['Mary Ann Lee', 'ML'],
  ['ana', 'A'],
  ['Jo-Ann Park', 'JP'],
  ['123 Main', '1M'],
  ['Élise Moreau', 'ÉM'],
  ['(Bob) Smith -', 'BS'],
  [undefined, ''],
])('shows the initials of %s', async (name, initials) => {
  const fixture = TestBed.createComponent(InitialsIconComponent);
  fixture.componentRef.setInput('fullName', name);
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toBe(initials);
});
