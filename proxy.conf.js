const target = `http://localhost:${process.env.PORT ?? 8100}`;
const paths = ['/api', '/local', '/maps', '/isochrone', '/pictures', '/media/local'];

export default Object.fromEntries(paths.map((path) => [path, { target }]));
