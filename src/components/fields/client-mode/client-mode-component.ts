/*
 * Shows a heading and a two-way filter in one wrapping row. The parent owns the form control that
 * holds the choice, and the filter's optionChange is passed on as modeChange, so the parent can
 * react without subscribing to the control.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

export type ClientMode = 'existing' | 'new';

/** A card's heading beside the choice between an existing client and a new one. */
@Component({
  selector: 'client-mode',
  imports: [DeroUiComponentsModule, ReactiveFormsModule],
  template: `
    <dero-row class="field-bottom-padding">
      <dero-text [header]="heading()" />
      <dero-filter
        fitContent
        [formControl]="control()"
        [items]="modes"
        (optionChange)="modeChange.emit($event)"
      />
    </dero-row>
  `,
  styles: `
    dero-row {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-xs);
      align-items: center;
      justify-content: space-between;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ClientModeComponent {
  readonly heading = input.required<string>();
  /**
   * Its starting value decides which option is selected at first; this component sets no default.
   */
  readonly control = input.required<FormControl<ClientMode>>();
  readonly modeChange = output<ClientMode>();

  /**
   * Typing the values as ClientMode makes the compiler reject an option that the control couldn't
   * hold.
   */
  protected readonly modes: { viewValue: string; value: ClientMode }[] = [
    { viewValue: 'Existing Client', value: 'existing' },
    { viewValue: 'New Client', value: 'new' },
  ];
}
