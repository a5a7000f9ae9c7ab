/**
 * Passes requests under the listed paths to the local server, on port 8100 unless `PORT` is set.
 */
const target = `http://localhost:${process.env.PORT ?? 8100}`;
const paths = [
  '/api',
  '/isochrone',
  '/legal',
  '/local',
  '/maps/api',
  '/maps/style.json',
  '/media/local',
  '/pictures',
  '/videos',
];

export default Object.fromEntries(paths.map((path) => [path, { target }]));
