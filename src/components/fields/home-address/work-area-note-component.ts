import { ChangeDetectionStrategy, Component } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** What a new home address means for the pro. */
@Component({
  selector: 'work-area-note',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-row align="center"
      ><dero-text
        body="Note: Your work area is based off this address, so updating your address will change your work area.  Do not use a PO Box.  Your physical location is used to pair you with clients, and changing to a PO Box will cause you to lose 100% of clients and be un-bookable."
    /></dero-row>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WorkAreaNoteComponent {}
