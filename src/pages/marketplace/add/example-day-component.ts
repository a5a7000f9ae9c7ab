/*
 * Shows one day of example opportunities with a map of where they lie. The day and the pro's home
 * come in as inputs, and the map's places and view are computed from them. Today's card opens its
 * map at once, while the others start without one. As examples can't be claimed, asking for one
 * leads to a dialog that points to the dashboard.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
  signal,
} from '@angular/core';
import { VectorMapComponent } from '@/components/job/vector-map/vector-map-component';
import { Dialogs } from '@/core/navigation/dialogs';
import type { Coordinates } from '@/core/place/location';
import { DeroCurrencyRoundPipe } from '@/pipes/dero-currency-round-pipe';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { duration } from '@/pipes/dero-duration-pipe';
import { TimePipe } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientsNeedYou } from '../marketplace-texts';
import { meanPosition } from '../positions';
import { estimatedPay, type ExampleDay } from './example-days';

/** A day of estimated opportunities, for a pro who hasn't gone live. */
@Component({
  selector: 'example-day',
  imports: [DeroCurrencyRoundPipe, DeroDatePipe, DeroUiComponentsModule, TimePipe, VectorMapComponent],
  templateUrl: './example-day-component.html',
  styleUrl: './day-card.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ExampleDayComponent implements OnInit {
  private readonly dialogs = inject(Dialogs);

  readonly day = input.required<ExampleDay>();
  readonly home = input<Coordinates>();

  /** Undefined until the map is built; a hidden one is kept. */
  protected readonly showMap = signal<boolean | undefined>(undefined);
  protected readonly clientsNeedYou = clientsNeedYou;
  protected readonly estimatedPay = estimatedPay;
  protected readonly duration = duration;

  protected readonly places = computed(() =>
    this.day().examples.map(({ avg_latitude, avg_longitude }) => ({
      latitude: avg_latitude,
      longitude: avg_longitude,
    })),
  );
  /**
   * Centres on the home when it is known, otherwise on the middle of the examples' places. It
   * follows the inputs, so a home that arrives later moves the centre.
   */
  protected readonly view = computed(() => ({ centre: this.home() ?? meanPosition(this.places()), zoom: 5 }));

  ngOnInit(): void {
    // Decided here and not in the constructor, where a required input has no value yet and reading
    // it throws.
    if (this.day().isToday) this.showMap.set(true);
  }

  protected showExampleRequestAlert(): void {
    void this.dialogs.pushResult({
      header: 'Finish Getting Started to Use This',
      body: "Want to get Clients from Dero?  First you'll need to get certified to get Clients from Dero.  It's quick, easy and free!",
      buttonText: 'View Getting Started Steps in the Dashboard',
      buttonRoute: 'dashboard',
    });
  }
}
