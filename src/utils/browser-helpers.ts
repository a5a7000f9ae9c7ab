/** The raw value of a query parameter of the page's address; the last one wins. */
export const getQueryString = (name: string): string =>
  [...location.href.matchAll(/[?&]([^=&#]+)=([^&#]*)/g)].findLast(([, key]) => key === name)?.[2] ?? '';

/**
 * Works where the browser's own clipboard object doesn't: without TLS and in older phone shells.
 * False when the text wasn't copied.
 */
export function copyToClipBoard(text: string): boolean {
  const area = document.createElement('textarea');
  area.value = text;
  area.style.cssText = 'position: fixed; opacity: 0';
  document.body.append(area);
  area.select();
  const copied = document.execCommand('copy');
  area.remove();
  return copied;
}
