/*
 * Builds a position from loose coordinates and averages several positions into one.
 */
import type { Coordinates } from '@/core/place/location';

/** Nothing unless both coordinates are known. */
export const positionOf = (latitude?: number | null, longitude?: number | null): Coordinates | undefined =>
  latitude && longitude ? { latitude, longitude } : undefined;

/**
 * An empty list divides 0 by 0, so both coordinates come out as NaN.
 */
export function meanPosition(places: Coordinates[]): Coordinates {
  const mean = (key: keyof Coordinates) => places.reduce((sum, place) => sum + place[key], 0) / places.length;
  return { latitude: mean('latitude'), longitude: mean('longitude') };
}
