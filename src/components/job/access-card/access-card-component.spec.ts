/*
 * Renders the access card with a pin and notes and checks that its labels go through translation
 * while the pin does not.
 */
import { TestBed } from '@angular/core/testing';
import { fakeStore } from '@/testing/fake-store';
import { Translation } from '@/ui-kit/translation';
import { AccessCardComponent } from './access-card-component';

describe('AccessCardComponent', () => {
  it('has the label of a lockbox code translated, never the code', async () => {
    // The fake changes one label and returns other texts as they are, so "Notes:" is expected
    // unchanged. As a spy it also keeps what it was given.
    const of = vi.fn((text: string) => text.replace('Lockbox code', 'Código'));
    TestBed.configureTestingModule({
      providers: [{ provide: Translation, useValue: { of } }, fakeStore({})],
    });
    const fixture = TestBed.createComponent(AccessCardComponent);
    const inputs = { pin: '4821', notes: 'Side door', photos: [] };
    Object.entries(inputs).forEach(([name, value]) => fixture.componentRef.setInput(name, value));
    await fixture.whenStable();
    // The \s also matches the no-break space that the template puts after the labels.
    expect(fixture.nativeElement.textContent).toMatch(/Código:\s4821,\sNotes:\sSide door/);
    // Joining the calls finds the pin even inside a longer text.
    expect(of.mock.calls.join()).not.toContain('4821');
  });
});
