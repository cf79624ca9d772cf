import { glyphs } from '../../theme/glyphs';
import type { Palette } from '../../theme/palettes';
import { mapScript } from './generated/mapScript';
import type { MapPageSettings } from './page/mapPage';
import { pageText } from './pageText';

const { 'book-open': bookOpen, 'map-pin': mapPin, calendar, user } = glyphs;
const icons = { 'book-open': bookOpen, 'map-pin': mapPin, package: glyphs.package, calendar, user };

export const buildMapHtml = (palette: Palette, logoPngBase64?: string) =>
  pageText<MapPageSettings>({
    title: 'Carte',
    script: mapScript,
    settings: { icons, logo: logoPngBase64 },
    palette,
  });
