import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  output,
  signal,
  ViewEncapsulation,
} from '@angular/core';
import type { FeatureCollection } from 'geojson';
import type { Map, StyleSpecification } from 'maplibre-gl';
import { AppConfig } from '@/core/app-config';
import type { Coordinates } from '@/core/place/location';
import { markerText } from '@/ui-kit/marker/marker-text';
import { lowered } from './lowered';

/** A place that carries a short text, such as a time, in place of a letter. */
export interface MapLabel extends Coordinates {
  text: string;
}

type Library = typeof import('maplibre-gl');

const MARGIN = 20;
const GROUND: StyleSpecification = { version: 8, sources: {}, layers: [] };

/** An interactive map with lettered places. Without a connection only its ground stays grey. */
@Component({
  selector: 'vector-map',
  template: ``,
  styleUrl: './vector-map-component.scss',
  encapsulation: ViewEncapsulation.None,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VectorMapComponent {
  private readonly container = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);

  /** Marked A, B, C … in their order. */
  readonly places = input<Partial<Coordinates>[]>([]);
  readonly labels = input<MapLabel[]>([]);
  readonly home = input<Coordinates>();
  /** Lies beneath the names on the map. */
  readonly area = input<FeatureCollection>();
  /** Where the map opens; without it, so that all lettered places and the home are seen. */
  readonly view = input<{ centre: Coordinates; zoom: number }>();
  readonly minZoom = input(0);
  readonly maxZoom = input(22);
  /** There is no map then: the screen takes it away and says why. */
  readonly failed = output<unknown>();

  private readonly library = signal<Library | undefined>(undefined);
  private map?: Map;

  constructor() {
    afterNextRender(() => this.load());
    effect((onCleanup) => {
      const library = this.library();
      if (!library) return;
      try {
        onCleanup(this.draw(library));
      } catch (failure) {
        const isUnable = failure instanceof library.GPUInitializationError;
        this.failed.emit(isUnable ? new Error("The map can't be shown in this browser.") : failure);
      }
    });
    this.destroyRef.onDestroy(() => this.map?.remove());
  }

  private async load(): Promise<void> {
    try {
      const library = await import('maplibre-gl');
      library.setWorkerUrl('maps/maplibre-gl-worker.mjs');
      if (!this.destroyRef.destroyed) this.library.set(library);
    } catch (failure) {
      this.failed.emit(failure);
    }
  }

  /** Draws all that the inputs name, and returns how to take it away again. */
  private draw(library: Library): () => void {
    const map = (this.map ??= this.open(library));
    const mark = (place: Partial<Coordinates>, element: HTMLElement) =>
      new library.Marker({ element }).setLngLat(position(place)).addTo(map);

    const home = this.home();
    const homes = home ? [mark(home, homeIcon())] : [];
    const labels = this.labels().map((label) => mark(label, textMarker('map-marker-date', label.text)));
    const letters = this.places().map((place, index) =>
      mark(place, textMarker('map-marker', markerText(index))),
    );

    if (!this.view()) {
      const bounds = new library.LngLatBounds();
      [...letters, ...homes].forEach((marker) => bounds.extend(marker.getLngLat()));
      map.fitBounds(bounds, { padding: MARGIN, maxZoom: 11, animate: false });
    }
    const spread = () => {
      const offsets = lowered(letters.map((marker) => map.project(marker.getLngLat())));
      letters.forEach((marker, index) => marker.setOffset([0, offsets[index]]));
    };
    spread();
    const zooming = map.on('zoom', spread);
    return () => {
      zooming.unsubscribe();
      [...homes, ...labels, ...letters].forEach((marker) => marker.remove());
    };
  }

  private open({ Map }: Library): Map {
    const view = this.view();
    const map = new Map({
      container: this.container,
      style: GROUND,
      transformStyle: (_, style) => this.withArea(style),
      ...(view && { center: position(view.centre), zoom: view.zoom }),
      minZoom: this.minZoom(),
      maxZoom: this.maxZoom(),
      // One finger scrolls the page past the map.
      cooperativeGestures: true,
      attributionControl: { compact: true, customAttribution: [] },
    });
    // What can't be fetched leaves the ground as it is.
    map.on('error', () => undefined);
    if (AppConfig.MAP_STYLE_URL) map.setStyle(AppConfig.MAP_STYLE_URL);
    return map;
  }

  private withArea(style: StyleSpecification): StyleSpecification {
    const data = this.area();
    if (!data) return style;
    const names = style.layers.findIndex(({ type }) => type === 'symbol');
    const colour = getComputedStyle(this.container).getPropertyValue('--service-area');
    const paint = { 'fill-color': colour, 'fill-opacity': 0.3 };
    return {
      ...style,
      sources: { ...style.sources, area: { type: 'geojson', data } },
      layers: style.layers.toSpliced(names < 0 ? style.layers.length : names, 0, {
        id: 'area',
        type: 'fill',
        source: 'area',
        paint,
      }),
    };
  }
}

function position({ latitude, longitude }: Partial<Coordinates>): [number, number] {
  // The library would take nothing for 0, 0.
  if (latitude == null || longitude == null)
    throw new Error('One of these places has no position on the map.');
  return [longitude, latitude];
}

function textMarker(className: string, text: string): HTMLElement {
  const element = document.createElement('div');
  element.className = className;
  element.textContent = text;
  return element;
}

function homeIcon(): HTMLElement {
  const image = new Image();
  image.src = 'icons/home-black.svg';
  image.height = 30;
  image.alt = 'Home';
  return image;
}
