/** The value of a cookie, or nothing. */
export function readCookie(name: string): string | undefined {
  const pair = document.cookie.split('; ').find((cookie) => cookie.startsWith(`${name}=`));
  return pair && decodeURIComponent(pair.slice(name.length + 1));
}

/** The record that a cookie holds as JSON; undecodable text counts as no cookie. */
export function readCookieRecord<T>(name: string): T | undefined {
  try {
    return JSON.parse(readCookie(name) ?? '');
  } catch {
    return undefined;
  }
}

export function writeCookie(name: string, value: string, expires: Date): void {
  document.cookie = `${name}=${encodeURIComponent(value)}; expires=${expires.toUTCString()}`;
}
