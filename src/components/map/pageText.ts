import { tint, type Palette } from '../../theme/palettes';
import { pageStyle } from './generated/pageStyle';
import { cleanAttribution, loadTiles } from './loadTiles';
import type { TileSettings } from './page/openMap';

/** JSON for a page's script: neither markup nor a line break in a text can end it. */
export const scriptValue = (value: unknown) =>
  JSON.stringify(value).replace(
    /[<\u2028\u2029]/g,
    (sign) => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`,
  );

/** Without a network the page itself says that Leaflet is missing. */
const loadLibrary = () =>
  import('./generated/leaflet').then(
    ({ leaflet }) => leaflet,
    () => ({ script: '', style: '' }),
  );

interface Page<Settings extends TileSettings> {
  title: string;
  script: string;
  settings: Omit<Settings, keyof TileSettings>;
  palette: Palette;
}

/** A whole HTML page with Leaflet in it, so that only the tiles need the network. */
export async function pageText<Settings extends TileSettings>({
  title,
  script,
  settings,
  palette,
}: Page<Settings>): Promise<string> {
  const [library, tiles] = await Promise.all([loadLibrary(), loadTiles(palette)]);
  const allSettings = { ...settings, ...tiles, attribution: cleanAttribution(tiles.attribution) };
  const colors = {
    ...palette,
    greenTint: tint(palette.green, 0.18),
    redTint: tint(palette.red, 0.18),
  };
  const variables = Object.entries(colors).map(([name, color]) => `--${name}:${color}`);
  return `<!DOCTYPE html>
<html lang="fr">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1">
<meta name="referrer" content="origin">
<meta http-equiv="Content-Security-Policy" content="default-src 'none'; img-src http: https: data: blob:; script-src 'unsafe-inline'; style-src 'unsafe-inline'">
<title>${title}</title>
<style>:root{${variables.join(';')}}${library.style}${pageStyle}</style>
</head>
<body>
<div id="map"></div>
<script>${script}</script>
<script>${library.script}</script>
<script>addEventListener('load', function () { page.start(${scriptValue(allSettings)}); });</script>
</body>
</html>`;
}
