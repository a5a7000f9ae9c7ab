import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  EventEmitter,
  HostAttributeToken,
  inject,
  input,
  Output,
} from '@angular/core';
import { type Markup, toMarkup } from '@/utils/markup';
import { withCooldown } from '../cooldown';
import { ParseTextPipe } from '../parse-text-pipe';
import { Ripple } from '../ripple';
import { Translation } from '../translation';
import { MarkupDirective } from './markup-directive';

const STYLE_CLASSES = {
  actionBody: 'action-body-inline',
  body: 'body-inline',
  header: 'header-inline',
  largeBody: 'large-body-inline',
  smallBody: 'small-body-inline',
  title: 'title-inline',
  helper: 'helper-inline',
  h3: 'h3-inline',
};
const STYLES = Object.keys(STYLE_CLASSES) as (keyof typeof STYLE_CLASSES)[];
const ATTRIBUTES = STYLES.map((style) => new HostAttributeToken(style));

/** Distinguishes an unbound input from one bound to null or undefined. */
const unbound = Symbol();
type Content = string | number | Markup | null | undefined | typeof unbound;

/**
 * Every text of the application. The input that carries the text names its style. Tags take effect in a plain
 * attribute, whose text is the screen's own, and in `markup`; every other text is shown letter by letter.
 */
@Component({
  selector: 'dero-text',
  imports: [MarkupDirective, Ripple, ParseTextPipe],
  templateUrl: './text-component.html',
  // An input given as a plain attribute would also become the browser's tooltip.
  host: { '[attr.title]': 'null' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TextComponent {
  private readonly translation = inject(Translation);
  private readonly isAttribute = ATTRIBUTES.some((name) => inject(name, { optional: true }) !== null);

  readonly actionBody = input<Content>(unbound);
  readonly body = input<Content>(unbound);
  readonly header = input<Content>(unbound);
  readonly largeBody = input<Content>(unbound);
  readonly smallBody = input<Content>(unbound);
  readonly title = input<Content>(unbound);
  readonly helper = input<Content>(unbound);
  readonly h3 = input<Content>(unbound);
  readonly translate = input(true);
  readonly checkLineBreaks = input(false, { transform: booleanAttribute });
  readonly linkify = input(false, { transform: booleanAttribute });
  readonly rippleEffect = input(true);
  /** A text whose action is listened to becomes a link. */
  @Output() readonly action = new EventEmitter<void>();

  protected readonly style = computed(() => {
    const bound = STYLES.filter((style) => this[style]() !== unbound);
    return bound.length === 1 ? bound[0] : undefined;
  });

  protected readonly styleClass = computed(() => STYLE_CLASSES[this.style() ?? 'body']);
  /** Of level 2; `PageTitle` raises the one that names the screen. */
  protected readonly isHeading = computed(() => this.style() === 'title' || this.style() === 'header');

  /** Undefined while the translation runs. */
  protected readonly text = computed(() => {
    const style = this.style();
    const content = style && (this[style]() as Exclude<Content, symbol>);
    const text = this.isAttribute ? String(content ?? '') : toMarkup(content);
    return this.translate() ? this.translation.of(text) : text;
  });

  protected readonly emitAction = withCooldown(() => this.action.emit());

  protected executeAction(event: Event): void {
    event.preventDefault();
    this.emitAction();
  }
}
