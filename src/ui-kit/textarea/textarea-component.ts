import { CdkTextareaAutosize } from '@angular/cdk/text-field';
import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { MatFormFieldModule } from '@angular/material/form-field';
import { MatInput } from '@angular/material/input';
import { ErrorMessageComponent } from '../error-message/error-message-component';
import { FieldAction } from '../field-action';
import { FieldBase } from '../field-base';
import { FieldLabelComponent } from '../field-label/field-label-component';

/** A field for text of several lines, which can attach a photo and send what it holds. */
@Component({
  selector: 'dero-textarea',
  imports: [CdkTextareaAutosize, MatFormFieldModule, MatInput, ErrorMessageComponent, FieldLabelComponent],
  templateUrl: './textarea-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TextareaComponent extends FieldBase<string> {
  readonly leftIconAction = input<() => Promise<unknown>>();
  readonly rightIconAction = input<() => Promise<unknown>>();
  /** A photo waits to be sent, so that Send works without a text. */
  readonly hasAttachment = input(false);
  readonly showBlackButtons = input(false, { transform: booleanAttribute });

  private readonly field = viewChild.required(MatInput);
  private readonly isInputEmpty = signal(true);
  protected readonly canSend = computed(() => !this.isInputEmpty() || this.hasAttachment());
  protected readonly sideAction = new FieldAction();
  // A screen that empties the field while it sends would make it flash.
  protected override readonly showsInvalid = computed(() => this.hasError() && !this.sideAction.busy);

  constructor() {
    super();
    this.afterWrite(() => {
      this.field().value = this.value ?? '';
      this.isInputEmpty.set(!this.value);
    });
  }

  protected takeText(text: string): void {
    this.isInputEmpty.set(!text);
    this.value = text;
  }

  protected async executeLeftIconAction(): Promise<void> {
    await this.sideAction.run(this.leftIconAction());
  }

  protected async executeRightIconAction(): Promise<void> {
    if (await this.sideAction.run(this.rightIconAction())) this.isInputEmpty.set(true);
  }
}
