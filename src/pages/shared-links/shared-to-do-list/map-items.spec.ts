/*
 * Runs getMapItems over a table of JSON inputs, from complete renders to broken JSON, null and
 * undefined.
 */
import { getMapItems } from './map-items';

const render = (url: unknown, urls?: unknown) =>
  JSON.stringify({ exterior: { url }, interior: { floors: { urls } } });
const OUTSIDE = 'https://maps.example.com/outside';

describe('getMapItems', () => {
  // A floor is numbered by its place in the list, even when floors before it are dropped: after
  // four unusable entries, the fifth is still Level 5.
  it.each([
    [render(OUTSIDE, ['/1.svg']), { Exterior: OUTSIDE, 'Level 1': `${location.origin}/1.svg` }],
    [render(OUTSIDE, null), { Exterior: OUTSIDE }],
    [
      render(OUTSIDE, ['data:text/html,a', '', 'http://', 7, OUTSIDE]),
      { Exterior: OUTSIDE, 'Level 5': OUTSIDE },
    ],
    [render(' Java\nScript:alert(localStorage.dero_token)'), {}],
    [render(null, [OUTSIDE]), {}],
    ['{"exterior":', {}],
    ['null', {}],
    [undefined, {}],
  ])('reads %j', (json, items) => {
    // Object.entries keeps the order in which these keys were written, so the order of the items
    // is checked too.
    expect(getMapItems(json).map(({ viewValue, value }) => [viewValue, value])).toEqual(
      Object.entries(items),
    );
  });
});
