import { execFileSync } from 'node:child_process';

import { interrupt } from '../../testing/interrupt';
import { PALETTES } from '../../theme/palettes';
import { _isDarkBg, cleanAttribution, loadTiles } from './loadTiles';
import { scriptValue } from './pageText';

const link = '<a href="https://osm.org/copyright">OSM</a>';

test.each([
  ['&copy; OpenStreetMap contributors', '&copy; OpenStreetMap contributors'],
  [link, link],
  [`<A target=x onclick='go()' HREF = 'https://osm.org/copyright'>OSM</A >`, link],
  [
    '<a href="https://x.mg/?a=1&b=2&amp;c=&quot;">x',
    '<a href="https://x.mg/?a=1&amp;b=2&amp;c=&quot;">x</a>',
  ],
  ['<a href="javascript:go()">x</a>', 'x'],
  ['<a data-href="https://x.mg">x</a></a>', 'x'],
  ['<img src=x onerror="go()"><b title=">">Plan</b> <!-- note -->R&D', 'Plan R&amp;D'],
  ['1 < 2 > 0 "ici" <script', '1 &lt; 2 &gt; 0 &quot;ici&quot; &lt;script'],
  ['<scr<b>ipt>go()</scr</b>ipt>', 'ipt&gt;go()ipt&gt;'],
])('of the attribution %j stays %j', (markup, clean) => {
  expect(cleanAttribution(markup)).toBe(clean);
});

test('maps show the tiles that the service names, or the public ones', async () => {
  const own = { tileUrl: '/tiles/{z}/{x}/{y}.png', attribution: 'Tezi' };
  interrupt(() => Response.json({ success: true, data: own }));
  const tileUrl = `http://localhost${own.tileUrl}`;
  expect(await loadTiles(PALETTES.marine)).toEqual({ ...own, tileUrl });

  interrupt(() => Response.json({ success: false }));
  const { tileUrl: usual } = await loadTiles(PALETTES.marine);
  expect(usual).toMatch(/openstreetmap.*\{z\}\/\{x\}\/\{y\}/);
  jest.restoreAllMocks();
});

test('a value in a page script ends neither the script nor its line', () => {
  const value = { text: '</script><!-- \u2028\u2029 "\\' };
  const written = scriptValue(value);
  expect(written).not.toMatch(/[<\u2028\u2029]/);
  expect(JSON.parse(written)).toEqual(value);
});

test.each([
  ['#14201A', true],
  ['#F7F1E5', false],
  ['#FFF', false],
  ['#00000G', false],
  [undefined, false],
])('%s is dark: %s', (color, isDark) => {
  expect(_isDarkBg(color)).toBe(isDark);
});

test('the generated texts are those of the sources', () => {
  execFileSync(process.execPath, ['scripts/make-map-pages.mjs', '--check']);
});
