/*
 * Renders one host component with many dero-text elements and checks what ends up in the page. The
 * host's single text signal feeds nearly all of them, so one call of show puts the same text
 * through each way of binding it. The tests cover which texts may contain tags, which links
 * survive, line breaks, the pause between taps and the wait for a translation.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { Translation } from '../translation';
import { TextComponent } from './text-component';

/**
 * Each class names one way to pass a text. Only "own" is a plain attribute, where tags take
 * effect; "inserted" looks like one, but its interpolation makes it a binding. "two" binds two
 * styles at once, which leaves the component without a style and so without text.
 */
@Component({
  imports: [TextComponent],
  template: `
    <dero-text class="person" [body]="text()" checkLineBreaks />
    <dero-text class="inserted" body="{{ text() }}" />
    <dero-text class="linked" [body]="text()" linkify />
    <dero-text class="server" [body]="{ markup: text() ?? '' }" />
    <dero-text class="own" body="<b>Mop</b> & <i>wipe</i>" />
    <dero-text class="two" [body]="text()" [header]="text()" />
    <dero-text class="link" [actionBody]="text()" (action)="taps = taps + 1" />
    <dero-text class="translated" [header]="text()" />
    <dero-text class="name" [body]="text()" [translate]="false" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Host {
  readonly text = signal<string | undefined>('One');
  taps = 0;
}

describe('TextComponent', () => {
  // Stands for the translator's answer in the last test; undefined means that it is still running.
  const translation = signal<string | undefined>(undefined);
  let fixture: ComponentFixture<Host>;

  const element = (selector: string) => fixture.nativeElement.querySelector(selector) as HTMLElement;
  // Waits for the fixture to settle, as the change reaches the page only with the next rendering.
  const show = async (text?: string) => {
    fixture.componentInstance.text.set(text);
    await fixture.whenStable();
  };

  // The last sample mixes real tags, an address in angle brackets and an entity: none may be
  // parsed or decoded.
  it.each([
    '<a href="#/login/TOKEN">tap to see</a>',
    '<a href="https://bank.example.com">Confirm your bank account</a>',
    '<img src="https://example.com/seen.png">',
    '<b>Bob</b> <b@example.com>: I <3 it &lt;i&gt; & more',
  ])('shows what people write letter by letter: %s', async (text) => {
    fixture = TestBed.createComponent(Host);
    await show(text);
    for (const name of ['person', 'inserted']) {
      expect(element(`.${name} .body-text`).textContent).toBe(text);
      // Equal text alone would not do: an element could have slipped in beside it.
      expect(element(`.${name} .body-text`).children).toHaveLength(0);
    }
  });

  // Pairs of markup and expected result. Harmless tags stay, pictures go, and an outside link
  // gains a target. A link with a bare "#" path resolves to the application's own host, and
  // "dero:" is no web protocol, so both shrink to their text.
  it.each([
    ['<b>Mop</b> <i class="x">now</i>', '<b>Mop</b> <i class="x">now</i>'],
    ['<img src="x" onerror="alert(1)">Paid', 'Paid'],
    [
      '<a href="https://help.example.com">Help</a>',
      '<a href="https://help.example.com" target="_blank">Help</a>',
    ],
    ['<a href="#/login/TOKEN">In</a>', 'In'],
    ['<a href="dero://login/TOKEN">In</a>', 'In'],
  ])('shows the server’s markup %s as %s', async (text, markup) => {
    fixture = TestBed.createComponent(Host);
    await show(text);
    expect(element('.server .body-text').innerHTML).toBe(markup);
  });

  it('finds links, but none into the application', async () => {
    fixture = TestBed.createComponent(Host);
    await show(`example.com/plan or ${location.origin}/#/login/TOKEN <ana@example.com>`);
    const links = () => [...element('.linked').querySelectorAll('a')].map(({ href }) => href);
    // The links may appear after the fixture has settled, hence the polling. The application's own
    // address is missing from the result although it stands in the text.
    await vi.waitFor(() => expect(links()).toEqual(['http://example.com/plan', 'mailto:ana@example.com']));
  });

  it('keeps the tags of its own texts, and the lines of others', async () => {
    fixture = TestBed.createComponent(Host);
    await show('one\ntwo↵three');
    // Reading innerHTML writes the lone ampersand as an entity; the tags are unchanged.
    expect(element('.own .body-text').innerHTML).toBe('<b>Mop</b> &amp; <i>wipe</i>');
    // Both the line feed and the ↵ sign count as line breaks.
    expect(element('.person .body-text').innerHTML).toBe('one<br>two<br>three');
    await show(undefined);
    // Undefined still counts as bound, so "two" goes on having two styles and stays empty.
    expect([element('.person').textContent, element('.two').textContent]).toEqual(['', '']);
  });

  it('reports one tap in half a second', async () => {
    // Only the performance clock is faked, so that show can still wait on real timers.
    vi.useFakeTimers({ toFake: ['performance'] });
    fixture = TestBed.createComponent(Host);
    await show('Undo');
    const link = element('.link a');
    link.click();
    vi.advanceTimersByTime(300);
    link.click();
    expect(fixture.componentInstance.taps).toBe(1);
    // The third tap comes 600 ms after the first but 300 ms after the ignored one. That it counts
    // shows that an ignored tap does not prolong the pause.
    vi.advanceTimersByTime(300);
    link.click();
    expect(fixture.componentInstance.taps).toBe(2);
    vi.useRealTimers();
  });

  it('waits for the translation, but not of a name', async () => {
    // Has to precede createComponent, after which providers can no longer be overridden.
    TestBed.overrideProvider(Translation, { useValue: { of: () => translation() } });
    fixture = TestBed.createComponent(Host);
    await show('Park');
    expect([element('.translated').textContent, element('.name').textContent]).toEqual(['', 'Park']);
    // Setting the signal is enough: the component reads it inside a computed, which renders anew.
    translation.set('Parque');
    await fixture.whenStable();
    expect(element('.translated').textContent).toBe('Parque');
  });
});
