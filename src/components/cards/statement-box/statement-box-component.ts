import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** A checkbox beside a statement that may hold links; a tap on the statement doesn't tick it. */
@Component({
  selector: 'statement-box',
  imports: [DeroUiComponentsModule, ReactiveFormsModule],
  template: `
    <dero-checkbox [aria-label]="label()" [formControl]="control()" [items]="items" />
    <dero-row
      ><ng-content><dero-text [body]="label()" /></ng-content
    ></dero-row>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: auto minmax(0, 1fr);
      align-items: start;
    }
    dero-row {
      padding-top: 8px;
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StatementBoxComponent {
  readonly control = input.required<FormControl<boolean>>();
  /** Names the checkbox, and is the statement unless the element has content. */
  readonly label = input.required<string>();

  protected readonly items = [{ viewValue: '' }];
}
