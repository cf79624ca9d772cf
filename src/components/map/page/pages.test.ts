/** @jest-environment jsdom */
import type { Position } from '../../../api/places';
import type { FocusPopup, PageMessage, ScreenMessage } from '../mapMessages';
import * as coveragePage from './coveragePage';
import * as journeyPage from './journeyPage';
import * as mapPage from './mapPage';
import * as pickerPage from './pickerPage';

const here = { lat: -18.91, lng: 47.53 };
const there = { lat: -18.92, lng: 47.54 };
const tiles = { tileUrl: '{z}', attribution: '<a href="https://osm.org">OSM</a>' };

const texts = {
  depot: 'Point relais',
  member: 'Membre relais',
  stock: '{n} stockées · attente : {p}',
  activity: '{n} traités',
  saturated: 'saturé',
  inactive: 'inactif',
  covered: 'Couvert · {d} demandes · {m} membres',
  proposal: 'Déploiement proposé — {zone}',
  fromMembers: 'Présence membres',
  fromDemand: 'Selon la demande',
  proposalCounts: '{d} demandes 90 j · {m} membres',
  inactiveRelays: '{n} relais inactifs',
  watch: 'À observer — {zone}',
  watchCounts: '{d} demandes · {m} membres',
  high: 'Priorité haute',
  medium: 'Priorité moyenne',
  low: 'Priorité faible',
};

let sent: PageMessage[];

const tell = (message: ScreenMessage) =>
  window.dispatchEvent(new MessageEvent('message', { data: JSON.stringify(message) }));
const places = () => Array.from(document.querySelectorAll('.leaflet-interactive[role=button]'));
const colors = () => new Set(places().map((place) => place.getAttribute('fill')));
const press = (target: Element | null | undefined, key: string) =>
  target?.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
const popup = () =>
  Array.from(document.querySelectorAll('.popup > *'), (line) => line.textContent?.trim());
const zoom = () =>
  document.querySelector('.leaflet-tile-container:last-child img')?.getAttribute('src');
/** What each place says when it is opened. */
const popups = () =>
  places().map((place) => {
    press(place, 'Enter');
    return popup();
  });

/** Its middle lies at 200, 300. */
const tapMap = (clientX: number, clientY: number) =>
  document
    .querySelector('#map')!
    .dispatchEvent(new MouseEvent('click', { clientX, clientY, bubbles: true }));
const pressButton = () => document.querySelector<HTMLElement>('.popup-button')?.click();

beforeAll(() => {
  // jsdom neither draws nor measures.
  Object.assign(SVGElement.prototype, { createSVGRect: () => null });
  Object.defineProperties(HTMLElement.prototype, {
    clientWidth: { value: 400 },
    clientHeight: { value: 600 },
  });
  window.L = jest.requireActual('leaflet');
  window.ReactNativeWebView = { postMessage: (text) => void sent.push(JSON.parse(text)) };
});

beforeEach(() => {
  sent = [];
  document.body.innerHTML = '<div id="map"></div>';
});

test('the map of relays tells what each place does, and what is missing there', () => {
  const depot = { ...here, kind: 'depot', name: 'Kiosque', ville: 'Tana', zone: 'Isoraka' };
  const zone = { ...there, ville: 'Tana', demandes90j: 4, membres: 7 };
  coveragePage.start({ ...tiles, texts });
  expect(sent).toContainEqual({ a: 'ready' });
  window.__covDraw?.({
    radiusKm: 3,
    relays: [
      { ...depot, stockees: 3, pending: 1, sature: true },
      { ...there, kind: 'member', name: 'Hery', zone: 'Ivato', active90j: 2, inactif: true },
      { kind: 'depot', name: 'Sans position' },
    ],
    zones: [
      { ...zone, kind: 'covered', zone: 'Isoraka' },
      { ...zone, kind: 'proposal', zone: 'Ivato', priority: 'haute', relaisInactifs: 2 },
      { ...zone, kind: 'proposal', zone: 'Itaosy', priority: 'faible', origin: 'membres' },
      { ...zone, kind: 'proposal', zone: 'Sabotsy', priority: 'moyenne' },
      { ...zone, kind: 'watch', zone: 'Ambohipo' },
    ],
  });
  const counts = '4 demandes 90 j · 7 membres';
  expect(popups()).toEqual([
    ['📦 Point relais Kiosque', 'Tana', '3 stockées · attente : 1', '0 traités', '⚠ saturé'],
    ['📦 Membre relais Hery', 'Ivato', '0 stockées · attente : 0', '2 traités', '⏳ inactif'],
    ['🌱 Isoraka', 'Tana', 'Couvert · 4 demandes · 7 membres'],
    [
      '📍 Déploiement proposé — Ivato',
      'Tana',
      'Selon la demande',
      counts,
      '⏳ 2 relais inactifs',
      'Priorité haute',
    ],
    ['📍 Déploiement proposé — Itaosy', 'Tana', 'Présence membres', counts, 'Priorité faible'],
    ['📍 Déploiement proposé — Sabotsy', 'Tana', 'Selon la demande', counts, 'Priorité moyenne'],
    ['🕒 À observer — Ambohipo', 'Tana', '4 demandes · 7 membres'],
  ]);
  // Relays, covered and watched zones, proposals, and the urgent one.
  expect(colors().size).toBe(5);

  window.__covDraw?.({ radiusKm: 3, relays: [depot, depot], zones: [] });
  expect(zoom()).toBe('15');
  window.__covDraw?.({ radiusKm: 3, relays: [depot], zones: [] });
  expect(popups()).toEqual([
    ['📦 Point relais Kiosque', 'Tana', '0 stockées · attente : 0', '0 traités'],
  ]);
  expect(zoom()).toBe('13');
  press(document.querySelector('#map'), 'Escape');
  tapMap(205, 310);
  expect(popup()[0]).toBe('📦 Point relais Kiosque');
});

test('the map of books leads from each place to its books', () => {
  mapPage.start({ ...tiles, icons: {} });
  expect(sent).toContainEqual({ a: 'ready' });
  // A link would replace the map, without a way back.
  const link = document.querySelector('#map a[href="https://osm.org"]');
  expect(link?.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }))).toBe(
    false,
  );
  const books = [{ uuid: 'b', copy_uuid: 'c', title: 'Ravina' }];
  tell({
    type: 'data',
    payload: {
      books: [{ ...here, location_name: 'Isoraka', books_count: 1, books }],
      depots: [{ ...here, id: 7, name: 'Kiosque', is_open_now: true }],
      members: [{ ...there, uuid: 'm', name: 'Hery', is_relay: true }],
    },
  });
  const drawn = places().map((place) => place.getAttribute('d'));
  expect(new Set(drawn).size).toBe(3);
  // A book, and two relays.
  expect(colors().size).toBe(2);
  tell({ type: 'tezi', ...here, name: 'Siège', address: 'Rue du lac', books_count: 1 });
  expect(document.querySelector('.office')?.textContent).toBe('1');
  expect(popups()).toEqual([
    ['Ravina', 'Isoraka', 'Voir ›'],
    ['Kiosque Ouvert', 'Aucun livre', 'Voir les livres ›'],
    ['Hery', 'Membre relais', 'Voir ›'],
    ['Siège', 'Rue du lac', '1 livre au siège', 'Voir les livres ›'],
  ]);
  sent = [];
  for (const place of places()) {
    press(place, 'Enter');
    pressButton();
  }
  expect(sent).toEqual([
    { a: 'nav', type: 'book', id: 'b', copyId: 'c' },
    { a: 'nav', type: 'depot', id: '7' },
    { a: 'nav', type: 'member', id: 'm' },
    { a: 'nav', type: 'tezi' },
  ]);

  press(document.querySelector('#map'), 'Escape');
  expect(popup()).toEqual([]);

  const names = () => popups().map(([name]) => name);
  const L = { books: true, relays: true, members: true };
  tell({ type: 'filter', q: 'kios', L });
  expect(names()).toEqual(['Kiosque Ouvert', 'Siège']);
  tell({ type: 'filter', q: '', L: { ...L, books: false } });
  expect(names()).toEqual(['Kiosque Ouvert', 'Hery', 'Siège']);
  tell({ type: 'tezi', ...here, name: 'Nouveau siège', books_count: 0 });
  expect(names()).toEqual(['Kiosque Ouvert', 'Hery', 'Nouveau siège']);

  tell({ type: 'locate', ...there });
  const dots = document.querySelectorAll('path').length;
  tell({ type: 'locate', ...there });
  expect(document.querySelectorAll('path')).toHaveLength(dots);
  expect(popup()).toEqual([]);
  tapMap(205, 310);
  expect(popup()[0]).toBe('Hery');

  const { zoomIn, zoomOut } = window as unknown as Record<'zoomIn' | 'zoomOut', () => void>;
  zoomIn();
  expect(zoom()).toBe('15');
  zoomOut();
  expect(zoom()).toBe('14');
});

test.each<[FocusPopup, (string | undefined)[], PageMessage | undefined]>([
  [
    { kind: 'book', id: 'b', copyId: 'c', title: 'Ravina', sub: 'Isoraka' },
    ['Ravina', 'Isoraka', 'Voir ›'],
    { a: 'nav', type: 'book', id: 'b', copyId: 'c' },
  ],
  [
    { kind: 'depot', id: '7', name: 'Kiosque', sub: '' },
    ['Kiosque', 'Voir les livres ›'],
    { a: 'nav', type: 'depot', id: '7' },
  ],
  [
    { kind: 'member', id: 'm', name: 'Hery', sub: 'Ivato' },
    ['Hery', 'Ivato', 'Voir ›'],
    { a: 'nav', type: 'member', id: 'm' },
  ],
  [{ kind: 'event', name: null, sub: 'Ivato' }, ['Événement', 'Ivato'], undefined],
])('asked for %j, the map goes there and names it', (asked, shown, answer) => {
  mapPage.start({ ...tiles, icons: {} });
  tell({ type: 'focus', ...there, popup: asked });
  expect(zoom()).toBe('14');
  expect(popup()).toEqual(shown);
  sent = [];
  pressButton();
  expect(sent[0]).toEqual(answer);
});

test('a journey joins its numbered stops, and tells when each was made', () => {
  const stop = { at: here, fill: '', copyColor: '', sub: '', date: '' };
  journeyPage.start({
    ...tiles,
    count: 3,
    stops: [
      { ...stop, number: 1, kind: 'Déclaré', label: 'Isoraka', sub: 'Hery', date: '03/03/2025' },
      { ...stop, number: 3, kind: 'Retourné', label: 'Kiosque' },
    ],
    lines: [{ color: '#123456', points: [here, there] }],
  });
  expect(places().map((place) => place.getAttribute('aria-label'))).toEqual([
    '1, Déclaré, Isoraka',
    '3, Retourné, Kiosque',
  ]);
  expect(document.querySelectorAll('path[stroke="#123456"]')).toHaveLength(1);
  expect(popups()).toEqual([['Isoraka', 'Hery', '03/03/2025'], ['Kiosque']]);
});

test('a map whose library is missing says so, on the page or to its screen', () => {
  const library = window.L;
  Reflect.deleteProperty(window, 'L');
  const notices = () => document.querySelectorAll('.missing').length;
  mapPage.start({ ...tiles, icons: {} });
  journeyPage.start({ ...tiles, count: 0, stops: [], lines: [] });
  pickerPage.start({ ...tiles, startingPoint: null });
  expect(notices()).toBe(3);
  coveragePage.start({ ...tiles, texts });
  expect(sent.map(({ a }) => a)).toEqual(['maplib_missing', 'maplib_missing', 'leaflet_missing']);
  window.L = library;
});

test('a known position is picked already; the arrows and a tap move it', () => {
  pickerPage.start({ ...tiles, startingPoint: here });
  expect(sent).toEqual([{ a: 'picked', ...here }, { a: 'ready' }]);
  press(document.querySelector('.pin'), 'ArrowRight');
  press(document.querySelector('.pin'), 'ArrowUp');
  const [east, north] = sent.slice(2) as Position[];
  expect(east!.lng).toBeGreaterThan(here.lng);
  expect(north!.lat).toBeGreaterThan(here.lat);
  tapMap(200, 300);
  expect(sent[4]).toEqual({
    a: 'picked',
    lat: expect.closeTo(here.lat),
    lng: expect.closeTo(here.lng),
  });

  document.body.innerHTML = '<div id="map"></div>';
  sent = [];
  pickerPage.start({ ...tiles, startingPoint: null });
  expect(sent).toEqual([{ a: 'ready' }]);
});
