/** A tag with its attributes, a comment, or what stands for itself in a text. */
const PIECES = /<(\/?)([a-z][^\s/>]*)((?:"[^"]*"|'[^']*'|[^'">])*)>|<!--[^]*?-->|[<>"]|&(?!#?\w+;)/gi;
const WEB_LINK = /\shref\s*=\s*(?:"(https?:\/\/[^"]*)"|'(https?:\/\/[^']*)'|(https?:\/\/[^\s"'>]+))/i;

const escapes: Record<string, string> = { '<': '&lt;', '>': '&gt;', '"': '&quot;', '&': '&amp;' };
const escaped = (text: string) => text.replace(/[<>"]|&(?!#?\w+;)/g, (sign) => escapes[sign] ?? sign);

/**
 * The attribution that the service gives is shown as markup. Text, character entities and links
 * into the web are kept; any other tag is dropped, and every attribute but a link's address.
 */
export function cleanAttribution(markup: string): string {
  let isInLink = false;
  const endLink = () => {
    const end = isInLink ? '</a>' : '';
    isInLink = false;
    return end;
  };
  const clean = markup.replace(PIECES, (piece, slash: string, tag?: string, attributes = '') => {
    if (!tag) return escapes[piece] ?? '';
    if (tag.toLowerCase() !== 'a') return '';
    const end = endLink();
    const link = slash ? null : WEB_LINK.exec(attributes);
    if (!link) return end;
    isInLink = true;
    return `${end}<a href="${escaped(link[1] ?? link[2] ?? link[3] ?? '')}">`;
  });
  return clean + endLink();
}
