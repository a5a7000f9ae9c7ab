import { lowered } from './lowered';

it('moves a letter down only where it would cover another', () => {
  const home = { x: 50, y: 50 };
  expect(lowered([home, home, { x: 200, y: 50 }, home])).toEqual([0, 20, 0, 40]);
  // Close to the first, and then to the second, which stands lower already.
  expect(lowered([home, home, { x: 55, y: 55 }])).toEqual([0, 20, 40]);
});
