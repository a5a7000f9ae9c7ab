export const port = Number(process.env['PORT'] ?? 8100);

/** The URL of a route of the application, for links that are printed. */
export const linkTo = (route: string) => `http://localhost:${port}/#/${route}`;
