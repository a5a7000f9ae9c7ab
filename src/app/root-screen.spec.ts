/*
 * Renders the root component with an empty route table, which suffices because only the presence
 * of the outlet is checked.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { RootScreen } from './root-screen';

it('shows the outlet', () => {
  TestBed.configureTestingModule({ providers: [provideRouter([])] });
  const fixture = TestBed.createComponent(RootScreen);
  fixture.detectChanges();
  expect(fixture.nativeElement.querySelector('ion-router-outlet')).not.toBeNull();
});
