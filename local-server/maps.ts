/*
 * Answers map and translation requests from a fixed list of places and words, without calling an
 * outside service. A prediction hands out an id made of a place's id and a house number, and the
 * position and geocoding routes cut the number off again to find the place. Distances are
 * estimated from coordinates, and the same estimate gives the driving times. The lookups and the
 * distance functions are exported as well, so seeded homes and map answers agree on where a street
 * lies.
 */
import { get, notFound, post } from './router';

interface Place {
  id: string;
  street: string;
  /** Empty for a place outside any town. */
  city: string;
  /** Its name in the service's responses; some countries have none. */
  state?: string;
  /** The short form that stands in the address's line. */
  region?: string;
  /**
   * Optional: a place without one can't be found by zipcode, and its geocoding result has no
   * postal code.
   */
  zipcode?: string;
  country: 'US' | 'GB' | 'CA';
  latitude: number;
  longitude: number;
}

const COUNTRIES = { US: 'USA', GB: 'UK', CA: 'Canada' };

/**
 * The constant assertion keeps the country as the literal "US"; widened to a string, the result
 * would not fit the list's type.
 */
const newJersey = (
  id: string,
  street: string,
  city: string,
  zipcode: string,
  latitude: number,
  longitude: number,
) =>
  ({
    id,
    street,
    city,
    state: 'New Jersey',
    region: 'NJ',
    zipcode,
    country: 'US',
    latitude,
    longitude,
  }) as const;

/** The one address book behind all map services; the seed's homes lie in it. */
const PLACES: Place[] = [
  newJersey('mulberry', 'Mulberry Street', 'Newark', '07102', 40.7357, -74.1724),
  newJersey('ferry', 'Ferry Street', 'Newark', '07105', 40.7318, -74.1572),
  newJersey('grove', 'Grove Street', 'Jersey City', '07302', 40.7196, -74.0431),
  newJersey('newark', 'Newark Avenue', 'Jersey City', '07306', 40.7331, -74.0627),
  newJersey('washington', 'Washington Street', 'Hoboken', '07030', 40.7453, -74.028),
  newJersey('bloomfield', 'Bloomfield Avenue', 'Montclair', '07042', 40.8128, -74.2163),
  newJersey('ridgewood', 'Ridgewood Avenue', 'Glen Ridge', '07028', 40.8054, -74.2036),
  newJersey('springfield', 'Springfield Avenue', 'Maplewood', '07040', 40.7261, -74.2648),
  newJersey('broad', 'Broad Street', 'Elizabeth', '07201', 40.6637, -74.2107),
  newJersey('main', 'Main Street', 'Fort Lee', '07024', 40.8509, -73.9701),
  newJersey('pines', 'Lost Pines Trail', '', '08019', 39.8176, -74.5349),
  {
    id: 'baker',
    street: 'Baker Street',
    city: 'London',
    state: 'England',
    zipcode: 'NW1 6XE',
    country: 'GB',
    latitude: 51.5237,
    longitude: -0.1585,
  },
  {
    id: 'deansgate',
    street: 'Deansgate',
    city: 'Manchester',
    zipcode: 'M3 4LQ',
    country: 'GB',
    latitude: 53.4779,
    longitude: -2.2489,
  },
  {
    id: 'yonge',
    street: 'Yonge Street',
    city: 'Toronto',
    state: 'Ontario',
    region: 'ON',
    zipcode: 'M5B 2H1',
    country: 'CA',
    latitude: 43.6561,
    longitude: -79.3802,
  },
  {
    id: 'harbour',
    street: 'Harbour Road',
    city: 'Lunenburg',
    state: 'Nova Scotia',
    region: 'NS',
    country: 'CA',
    latitude: 44.3776,
    longitude: -64.3113,
  },
];

/**
 * A place has these two fields too, so it can be passed wherever a position is expected.
 */
export interface Position {
  latitude: number;
  longitude: number;
}

/**
 * An unknown id throws the 404 refusal, so callers never have to handle a missing place.
 */
export function place(id: string): Place {
  const found = PLACES.find((candidate) => candidate.id === id);
  if (!found) throw notFound();
  return found;
}

/**
 * One space is dropped on both sides, so "M5B2H1" finds "M5B 2H1". Letter case still counts, and
 * no match gives undefined instead of an error.
 */
export function placeOfZipcode(zipcode: string): Place | undefined {
  return PLACES.find((candidate) => candidate.zipcode?.replace(' ', '') === zipcode.replace(' ', ''));
}

/**
 * Treats the ground as flat, with 69.1 miles to a degree. A degree of longitude shrinks towards
 * the poles, hence the cosine of the mean latitude. Two points 0.1 degrees apart from north to
 * south are 6.91 miles apart, which makes a drive of 18 minutes.
 */
export function miles(a: Position, b: Position): number {
  const radians = Math.PI / 180;
  const north = (b.latitude - a.latitude) * 69.1;
  const east = (b.longitude - a.longitude) * 69.1 * Math.cos(((a.latitude + b.latitude) / 2) * radians);
  return Math.hypot(north, east);
}

/** Through the suburbs, with a few minutes for parking. */
export const driveMinutes = (a: Position, b: Position) => Math.round(miles(a, b) * 2.2 + 3);

/** Every street of the address book has every house number. */
function predictions(input: string, country: string) {
  // Splits "48 grove" into the number "48" and the text "grove"; a letter right after the digits
  // stays with the number. Without a number, 12 is used. Empty text matches each place in the
  // country, up to the limit of five.
  const [, number = '12', text] = /^(\d+\w?)?\s*(.*)$/.exec(input.trim().toLowerCase()) ?? [];
  return PLACES.filter(
    (candidate) => COUNTRIES[candidate.country] === country || candidate.country === country,
  )
    .filter((candidate) => line(candidate).toLowerCase().includes(text))
    .slice(0, 5)
    .map((candidate) => ({
      place_id: `${candidate.id}~${number}`,
      description: `${number} ${line(candidate)}`,
    }));
}

/**
 * Missing parts are dropped before joining, so a place without a town reads "Lost Pines Trail, NJ,
 * USA" with no doubled comma.
 */
function line({ street, city, region, country }: Place): string {
  return [street, city, region, COUNTRIES[country]].filter(Boolean).join(', ');
}

/**
 * Parts that are empty or missing are left out altogether, so a reader has to look a part up by
 * its type and not by its index.
 */
function components({ street, city, state, zipcode, country }: Place) {
  return [
    { long_name: street, types: ['route'] },
    { long_name: city, types: [country === 'GB' ? 'postal_town' : 'locality', 'political'] },
    { long_name: state, types: ['administrative_area_level_1', 'political'] },
    { long_name: COUNTRIES[country], types: ['country', 'political'] },
    { long_name: zipcode, types: ['postal_code'] },
  ].filter(({ long_name }) => long_name);
}

/**
 * Expects latitude first, as in "40.7,-74.1"; the area route below gets its pair the other way
 * round.
 */
const position = (text: string): Position => {
  const [latitude, longitude] = text.split(',').map(Number);
  return { latitude, longitude };
};

/**
 * Sorts a copy, because the list's own order decides which predictions come first. However far
 * away the point is, some place is returned.
 */
function nearest(to: Position): Place {
  return PLACES.toSorted((a, b) => miles(a, to) - miles(b, to))[0];
}

/**
 * The origin is a coordinate pair, but the destination is address text, recognised by the street
 * name in it. The values are in metres and seconds, the texts in miles and minutes.
 */
function drive(origin: string, destination: string) {
  const to = PLACES.find(({ street }) => destination.toLowerCase().includes(street.toLowerCase()));
  if (!to) return { status: 'NOT_FOUND' };
  const distance = miles(position(origin), to);
  const minutes = driveMinutes(position(origin), to);
  return {
    status: 'OK',
    distance: { text: `${distance.toFixed(1)} mi`, value: Math.round(distance * 1609) },
    duration: { text: `${minutes} mins`, value: minutes * 60 },
  };
}

/**
 * Text that isn't listed here comes back untranslated, as does any text for another target
 * language.
 */
const SPANISH: Record<string, string> = {
  Add: 'Añadir',
  Clients: 'Clientes',
  Dashboard: 'Inicio',
  Email: 'Correo electrónico',
  Jobs: 'Trabajos',
  'Log In': 'Iniciar sesión',
  Messages: 'Mensajes',
  More: 'Más',
  Password: 'Contraseña',
};

/** Address predictions, geocoding, driving times, the area within a drive, and a few words of Spanish. */
export const maps = [
  post<{ input: string; componentRestrictions: { country: string } }>(
    'local/maps/predictions',
    ({ body }) => ({
      predictions: predictions(body.input, body.componentRestrictions.country),
    }),
  ),
  post<{ placeId: string }>('local/maps/position', ({ body }) => place(body.placeId.split('~')[0])),
  post<{ origins: string[]; destinations: string[] }>('local/maps/distances', ({ body }) => ({
    rows: [{ elements: [drive(body.origins[0], body.destinations[0])] }],
  })),
  get('maps/api/geocode/json', ({ query: { place_id, latlng } }) => {
    const found = place_id ? place(place_id.split('~')[0]) : nearest(position(latlng));
    return { status: 'OK', results: [{ address_components: components(found) }] };
  }),
  get('isochrone/v1/mapbox/:profile/:position.json', ({ params, query }) => {
    const [longitude, latitude] = params['position'].split(',').map(Number);
    // Some two minutes for each mile, and a degree is about 69 of them.
    const north = Number(query['contours_minutes']) / 2.2 / 69;
    // Widened by the latitude so that the area is round on the ground: 45 minutes give about 0.30
    // degrees north and, at latitude 40.7, about 0.39 east.
    const east = north / Math.cos((latitude * Math.PI) / 180);
    // 36 points stand ten degrees apart. The 37th repeats the first, since a GeoJSON polygon ring
    // has to end where it begins.
    const circle = Array.from({ length: 37 }, (_, step) => ((step % 36) * Math.PI) / 18).map((angle) => [
      longitude + Math.cos(angle) * east,
      latitude + Math.sin(angle) * north,
    ]);
    return {
      type: 'FeatureCollection',
      features: [{ type: 'Feature', properties: {}, geometry: { type: 'Polygon', coordinates: [circle] } }],
    };
  }),
  post<{ q: string; target: string }>('local/translate', ({ body: { q, target } }) => ({
    data: { translations: [{ translatedText: (target === 'es' && SPANISH[q]) || q }] },
  })),
];
