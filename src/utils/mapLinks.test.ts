import { mapPermalink, mapSearchLink, parseCoordsFromUrl } from './mapLinks';

const TANA = { lat: -18.91, lng: 47.52 };

test.each([
  [' GEO:-18.91,47.52?z=3 ', TANA],
  ['https://m.example/?mlon=47.52&x=1&MLAT=-18.91', TANA],
  [mapPermalink(TANA), TANA],
  ['https://m.example/#map=17.5/-18.91/47.52', TANA],
  ['https://m.example/place/@-18.91,47.52,17z', TANA],
  ['https://m.example/?longitude=47.52&lat=-18.91', TANA],
  ['https://m.example/?q=-18.91%2c47.52', TANA],
  ['https://m.example/?a=1&query=-18.91,47.52', TANA],
  // Impossible coordinates are skipped, and the next pattern is tried.
  ['geo:91,0?q=-18.91,47.52', TANA],
  ['https://m.example/?mlat=-&mlon=2&lat=-18.91&lon=47.52.7', TANA],
  ['https://m.example/?flat=1&lng=2', null],
  ['https://m.example/anosy', null],
  ['', null],
  [null, null],
])('%s shows %o', (link, place) => {
  expect(parseCoordsFromUrl(link)).toEqual(place);
});

test('a link opens the map around its mark, or looks for what a member wrote', () => {
  expect(mapPermalink(TANA)).toMatch(/\?mlat=-18\.91&mlon=47\.52#map=17\/-18\.91\/47\.52$/);
  expect(mapSearchLink('Café & Co')).toMatch(/\?query=Caf%C3%A9%20%26%20Co$/);
});
