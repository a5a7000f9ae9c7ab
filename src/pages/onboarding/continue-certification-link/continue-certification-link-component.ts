/*
 * Renders a single text link that takes the pro to the dashboard. It has no inputs or outputs, so
 * a page can place it without any wiring.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Leads back to the getting-started steps. */
@Component({
  selector: 'continue-certification-link',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-text
      class="link"
      body="View Getting Started Steps in the Dashboard"
      (action)="continueCertification()"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ContinueCertificationLinkComponent {
  private readonly navController = inject(CustomNavController);

  protected continueCertification(): void {
    void this.navController.navigateForward('dashboard');
  }
}
