/**
 * Template tag for request paths: each inserted value stays one segment or one query value,
 * so that an id from a link can't lead the request, and the token with it, to another endpoint.
 */
export function path(texts: TemplateStringsArray, ...values: (string | number | boolean)[]): string {
  return String.raw({ raw: texts }, ...values.map(encode));
}

function encode(value: string | number | boolean): string {
  const text = String(value);
  if (text === '.' || text === '..') throw new Error(`"${text}" can't be part of a path`);
  return encodeURIComponent(text);
}
