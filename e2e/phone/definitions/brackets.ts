/** The text between the bracket at `start` and the one that closes it. */
export function block(text: string, start: number): string {
  let depth = 0;
  for (let at = start; at < text.length; at += 1) {
    if ('{('.includes(text[at]!)) depth += 1;
    if ('})'.includes(text[at]!)) depth -= 1;
    if (depth === 0) return text.slice(start + 1, at);
  }
  return '';
}

/** Splits at the commas that stand in no brackets. */
export function split(list: string): string[] {
  const parts = [''];
  let depth = 0;
  for (const letter of list) {
    if ('<([{'.includes(letter)) depth += 1;
    if ('>)]}'.includes(letter)) depth -= 1;
    if (letter === ',' && depth === 0) parts.push('');
    else parts[parts.length - 1] += letter;
  }
  return parts.map((part) => part.trim()).filter(Boolean);
}

export const quoted = (text: string): string[] =>
  [...text.matchAll(/"([^"]+)"/g)].map(([, word]) => word!);

/** "uri: String?" → "String?" */
export const typeOf = (parameter: string): string => parameter.replace(/^[^:]*:\s*/, '');
