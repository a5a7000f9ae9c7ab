/*
 * Shows buttons that open the kit's toasts and its alert, next to a modal drawn inside the page.
 * Each button gets a function that passes a fixed text, or nothing for the alert, to the shared
 * overlay helper and returns what the helper returns. The frame around the modal is positioned and
 * has a fixed height, so absolutely positioned content has a box to refer to.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { CommonUtils } from '@/core/loading/common-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

@Component({
  selector: 'gallery-overlay-section',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-wrapper class="hasnt-top-nav">
      <dero-button class="secondary" text="Information Toast" [action]="showInfo" />
      <dero-button class="secondary" text="Success Toast" [action]="showSuccess" />
      <dero-button class="secondary" text="Error Toast" [action]="showError" />
      <dero-button class="secondary" text="Alert" [action]="showAlert" />
      <div class="modal-frame">
        <dero-modal title="Completing Job">
          <dero-row><dero-text body="Your work is being sent." /></dero-row>
        </dero-modal>
      </div>
    </dero-wrapper>
  `,
  styles: `
    .modal-frame {
      position: relative;
      height: 200px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OverlaySection {
  private readonly commonUtils = inject(CommonUtils);

  /**
   * These are arrow functions because the template hands them over as bare values; a method passed
   * that way would lose its this.
   */
  protected readonly showInfo = () => this.commonUtils.showInfo('Choose a photo first.');
  protected readonly showSuccess = () => this.commonUtils.showSuccess('Your hours are saved.');
  protected readonly showError = () => this.commonUtils.showError('The server refused the change.');
  protected readonly showAlert = () => this.commonUtils.showConfirmAlert();
}
