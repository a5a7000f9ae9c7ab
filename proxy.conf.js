const target = `http://localhost:${process.env.PORT ?? 8100}`;
const paths = ['/api', '/local', '/maps', '/isochrone', '/pictures', '/legal', '/videos', '/media/local'];

export default Object.fromEntries(paths.map((path) => [path, { target }]));
