type Value = string | number | boolean;

/** Makes a value safe inside an address. "", "." and ".." would lead to another path: refused. */
function encodeValue(value: Value): string {
  const text = String(value);
  if (text === '' || text === '.' || text === '..') throw new Error('Adresse invalide.');
  return encodeURIComponent(text);
}

/** A path of the service with its values encoded: path`/api/books/${uuid}/copies`. */
export function path(parts: TemplateStringsArray, ...values: Value[]): string {
  return parts.reduce((text, part, i) => text + encodeValue(values[i - 1] ?? '') + part);
}

/** Adds a query to a path; absent and empty values are left out. */
export function withQuery(
  base: string,
  params: Record<string, Value | null | undefined>,
): string {
  const query = Object.entries(params)
    .filter(([, value]) => value !== undefined && value !== null && value !== '')
    .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
    .join('&');
  return query ? `${base}?${query}` : base;
}
