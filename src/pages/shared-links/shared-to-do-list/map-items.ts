/** One view of a home; the value is the URL of its map. */
export interface MapItem {
  viewValue: string;
  value: string;
}

interface MapRender {
  exterior?: { url?: unknown } | null;
  interior?: { floors?: { urls?: unknown } | null } | null;
}

/** The exterior and the floors of a map's JSON; none when it is broken or has no exterior. */
export function getMapItems(renderData: string | null | undefined): MapItem[] {
  const { exterior, interior } = parse(renderData);
  if (!exterior?.url) return [];
  const floors = interior?.floors?.urls;
  return [exterior.url, ...(Array.isArray(floors) ? floors : [])]
    .map((url, level) => ({ viewValue: level ? `Level ${level}` : 'Exterior', value: webUrl(url) }))
    .filter(({ value }) => value);
}

function parse(json: string | null | undefined): MapRender {
  try {
    return JSON.parse(json ?? '') ?? {};
  } catch {
    return {};
  }
}

/** Empty unless it is HTTP or HTTPS: in a frame, a "javascript:" URL would run with the rights of this page. */
function webUrl(url: unknown): string {
  if (!url || typeof url !== 'string') return '';
  try {
    const { protocol, href } = new URL(url, location.href);
    return protocol === 'http:' || protocol === 'https:' ? href : '';
  } catch {
    return '';
  }
}
