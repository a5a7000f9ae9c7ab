import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { PrivacyNoteComponent } from '../privacy-note/privacy-note-component';

/** The guarantee at the foot of the screens that add and move private jobs. */
@Component({
  selector: 'footer-informations',
  imports: [DeroUiComponentsModule, PrivacyNoteComponent, TitledAlertComponent],
  template: `
    <titled-alert icon="lock-closed" heading="Private Job Guarantee">
      <dero-row
        ><privacy-note text="Your data will be kept private and your Job will remain your Job. "
      /></dero-row>
    </titled-alert>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FooterInformationsComponent {}
