import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { Translation } from '../translation';
import { TextComponent } from './text-component';

@Component({
  imports: [TextComponent],
  template: `
    <dero-text class="markup" [body]="text()" checkLineBreaks />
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
  const translation = signal<string | undefined>(undefined);
  let fixture: ComponentFixture<Host>;

  const element = (selector: string) => fixture.nativeElement.querySelector(selector) as HTMLElement;
  const show = async (text?: string) => {
    fixture.componentInstance.text.set(text);
    await fixture.whenStable();
  };

  it.each([
    ['Ana <ana@example.com> wrote', 'Ana &lt;ana@example.com&gt; wrote'],
    ['Bob <b@example.com>: I <3 it', 'Bob &lt;b@example.com&gt;: I &lt;3 it'],
    ['<b>Mop</b> <i class="x">now</i>', '<b>Mop</b> <i class="x">now</i>'],
    ['one\ntwo↵three', 'one<br>two<br>three'],
    ['<img src="x" onerror="alert(1)">', '<img src="x">'],
    [undefined, ''],
  ])('shows %s as markup', async (text, markup) => {
    fixture = TestBed.createComponent(Host);
    await show(text);
    expect(element('.markup .body-text')?.innerHTML ?? '').toBe(markup);
    expect(element('.two').textContent).toBe('');
  });

  it('reports one tap in half a second', async () => {
    vi.useFakeTimers({ toFake: ['performance'] });
    fixture = TestBed.createComponent(Host);
    await show('Undo');
    const link = element('.link a');
    link.click();
    vi.advanceTimersByTime(300);
    link.click();
    expect(fixture.componentInstance.taps).toBe(1);
    vi.advanceTimersByTime(300);
    link.click();
    expect(fixture.componentInstance.taps).toBe(2);
    vi.useRealTimers();
  });

  it('waits for the translation, but not of a name', async () => {
    TestBed.overrideProvider(Translation, { useValue: { of: () => translation() } });
    fixture = TestBed.createComponent(Host);
    await show('Park');
    expect([element('.translated').textContent, element('.name').textContent]).toEqual(['', 'Park']);
    translation.set('Parque');
    await fixture.whenStable();
    expect(element('.translated').textContent).toBe('Parque');
  });
});
