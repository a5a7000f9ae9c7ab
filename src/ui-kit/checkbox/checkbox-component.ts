import {
  ChangeDetectionStrategy,
  Component,
  input,
  OnChanges,
  OnInit,
  output,
  SimpleChanges,
  viewChildren,
} from '@angular/core';
import { MatCheckbox } from '@angular/material/checkbox';
import { IconComponent } from '../icon/icon-component';
import { TextComponent } from '../text/text-component';
import { ValueAccessorBase } from '../value-accessor-base';

/** Boxes to tick, which all show the one value of the field. */
@Component({
  selector: 'dero-checkbox',
  imports: [MatCheckbox, IconComponent, TextComponent],
  templateUrl: './checkbox-component.html',
  host: { '[attr.aria-label]': 'null' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CheckboxComponent extends ValueAccessorBase<boolean> implements OnChanges, OnInit {
  readonly items = input.required<{ viewValue: string; value?: unknown }[]>();
  readonly label = input<string>();
  readonly icon = input<string>();
  /** Names a box whose text stands elsewhere. */
  readonly ariaLabel = input('', { alias: 'aria-label' });
  /** The tick, for screens that keep a plain flag instead of a form control. */
  readonly checked = input<boolean>();
  readonly initValue = input<boolean>();
  readonly checkedChange = output<boolean>();

  private readonly boxes = viewChildren(MatCheckbox);

  constructor() {
    super();
    this.afterWrite(() => this.boxes().forEach((box) => (box.checked = !!this.value)));
  }

  ngOnChanges({ checked }: SimpleChanges): void {
    if (checked) this.writeValue(this.checked());
  }

  ngOnInit(): void {
    if (this.initValue() !== undefined) this.writeValue(this.initValue());
  }

  protected selectItem(checked: boolean): void {
    this.value = checked;
    this.checkedChange.emit(checked);
  }
}
