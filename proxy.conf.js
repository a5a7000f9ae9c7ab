const target = `http://localhost:${process.env.PORT ?? 8100}`;

export default { '/api': { target }, '/local': { target }, '/media/local': { target } };
