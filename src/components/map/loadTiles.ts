import { places } from '../../api/places';
import type { Palette } from '../../theme/palettes';
import { mediaAddress } from '../../utils/mediaAddress';
import { _isDarkBg } from './isDarkBg';
import type { TileSettings } from './page/openMap';

const OPEN_STREET_MAP = 'https://tile.openstreetmap.org/{z}/{x}/{y}.png';
/** The tiles that suit a light page and a dark one; so far they are the same. */
const defaultTiles = { light: OPEN_STREET_MAP, dark: OPEN_STREET_MAP };

/** Where the service says that map tiles come from; OpenStreetMap when it does not say. */
export async function loadTiles({ bg }: Palette): Promise<TileSettings> {
  const answer = await places.tiles().catch(() => null);
  const { tileUrl, attribution } = (answer?.success && answer.data) || {};
  return {
    tileUrl: mediaAddress(tileUrl) ?? defaultTiles[_isDarkBg(bg) ? 'dark' : 'light'],
    attribution: attribution || '&copy; OpenStreetMap contributors',
  };
}
