type Value = string | number | boolean;

/** "", "." and ".." would lead to another path. */
function encodeValue(value: Value): string {
  const text = String(value);
  if (text === '' || text === '.' || text === '..') throw new Error('Adresse invalide.');
  return encodeURIComponent(text);
}

/** Encodes the values: path`/api/books/${uuid}/copies`. */
export function path(parts: TemplateStringsArray, ...values: Value[]): string {
  return parts.reduce((text, part, i) => text + encodeValue(values[i - 1] ?? '') + part);
}

export function withQuery(base: string, params: Record<string, Value | null | undefined>): string {
  const query = Object.entries(params)
    .filter(([, value]) => value !== undefined && value !== null && value !== '')
    .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
    .join('&');
  return query ? `${base}?${query}` : base;
}
