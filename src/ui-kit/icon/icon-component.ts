/*
 * Shows an icon by name and passes presses on to the host as an action, through a cooldown wrapper
 * that belongs to this one icon.
 */
import { NgTemplateOutlet } from '@angular/common';
import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  EventEmitter,
  input,
  numberAttribute,
  OnInit,
  Output,
} from '@angular/core';
import { withCooldown } from '../cooldown';
import { Pressable } from '../pressable';
import { DeroRipple } from './dero-ripple';

/** One of the application's icons, by name. */
@Component({
  selector: 'dero-icon',
  imports: [DeroRipple, NgTemplateOutlet, Pressable],
  templateUrl: './icon-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IconComponent implements OnInit {
  readonly name = input<string>();
  /**
   * Text from a template becomes a number, "24" for instance 24; left out, it stays undefined.
   */
  readonly size = input(undefined, { transform: numberAttribute });
  readonly rippleEffect = input(false, { transform: booleanAttribute });
  /** Stays empty beside a word that says the same. */
  readonly alt = input('');
  @Output() readonly action = new EventEmitter<void>();

  protected height?: number;

  protected readonly executeAction = withCooldown(() => this.action.emit());

  /**
   * Inputs have no values yet while the fields are initialized, so the size is read here. It is
   * read once: a later change of size leaves the height as it is.
   */
  ngOnInit(): void {
    this.height = this.size();
  }
}
