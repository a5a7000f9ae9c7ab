import geographiclib from 'geographiclib-geodesic';
import type { Coordinates } from './location';

/**
 * Not part of `Location`: the library is too large for the start-up bundle, yet can't be fetched at a door without a
 * signal.
 */
export function kmDistanceBetween(a: Coordinates, b: Coordinates): number {
  return geographiclib.Geodesic.WGS84.Inverse(a.latitude, a.longitude, b.latitude, b.longitude).s12! / 1000;
}
