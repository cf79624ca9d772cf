import { within } from '../../api/client/attempt';
import { mediaAddress } from '../../api/client/mediaAddress';
import { places } from '../../api/places';
import type { Palette } from '../../theme/palettes';
import type { TileSettings } from './page/openMap';

const OPEN_STREET_MAP = 'https://tile.openstreetmap.org/{z}/{x}/{y}.png';

const defaultTiles = { light: OPEN_STREET_MAP, dark: OPEN_STREET_MAP };

const LONGEST_WAIT_MS = 3000;

export async function loadTiles({ bg }: Palette): Promise<TileSettings> {
  const answer = await within(LONGEST_WAIT_MS, places.tiles);
  const { tileUrl, attribution } = (answer?.success && answer.data) || {};
  return {
    tileUrl: mediaAddress(tileUrl) ?? defaultTiles[_isDarkBg(bg) ? 'dark' : 'light'],
    attribution: attribution || '&copy; OpenStreetMap contributors',
  };
}

export function _isDarkBg(color: unknown): boolean {
  if (typeof color !== 'string') return false;
  const digits = color.replace('#', '').slice(0, 6);
  if (!/^[\da-f]{6}$/i.test(digits)) return false;
  const value = parseInt(digits, 16);
  const red = value >> 16;
  const green = (value >> 8) & 255;
  const blue = value & 255;
  return 0.299 * red + 0.587 * green + 0.114 * blue < 128;
}

/** Matches a tag with its attributes, a comment, or a sign to escape. */
const MARKUP_PIECES =
  /<(\/?)([a-z][^\s/>]*)((?:"[^"]*"|'[^']*'|[^'">])*)>|<!--[^]*?-->|[<>"]|&(?!#?\w+;)/gi;

const WEB_LINK =
  /\shref\s*=\s*(?:"(https?:\/\/[^"]*)"|'(https?:\/\/[^']*)'|(https?:\/\/[^\s"'>]+))/i;

const escapes: Record<string, string> = { '<': '&lt;', '>': '&gt;', '"': '&quot;', '&': '&amp;' };

const escaped = (text: string) =>
  text.replace(/[<>"]|&(?!#?\w+;)/g, (sign) => escapes[sign] ?? sign);

/**
 * The service's attribution is shown as markup. Text, character entities and web links are kept;
 * every other tag and attribute goes.
 */
export function cleanAttribution(markup: string): string {
  let isInLink = false;
  const endLink = () => {
    const end = isInLink ? '</a>' : '';
    isInLink = false;
    return end;
  };
  const clean = markup.replace(
    MARKUP_PIECES,
    (piece, slash: string, tag?: string, attributes = '') => {
      if (!tag) return escapes[piece] ?? '';
      if (tag.toLowerCase() !== 'a') return '';
      const end = endLink();
      const link = slash ? null : WEB_LINK.exec(attributes);
      if (!link) return end;
      isInLink = true;
      return `${end}<a href="${escaped(link[1] ?? link[2] ?? link[3] ?? '')}">`;
    },
  );
  return clean + endLink();
}
