import { reverseGeocode, reverseGeocodeQuartier, searchAddress } from './geocoding';

let fetched: jest.SpiedFunction<typeof fetch>;
let warned: jest.SpiedFunction<typeof console.warn>;

const answer =
  (body: unknown, status = 200) =>
  async () =>
    ({ ok: status < 300, status, json: async () => body }) as Response;
const asked = (call: number) => String(fetched.mock.calls[call]?.[0]);
const place = (address: Record<string, unknown>) => answer({ display_name: 'Ici', address });

let now = Date.now();

beforeEach(() => {
  // Requests are spaced out. A later clock for each test avoids the wait.
  jest.useFakeTimers({ now: (now += 60_000) });
  fetched = jest.spyOn(globalThis, 'fetch');
  warned = jest.spyOn(console, 'warn').mockReturnValue();
});

afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test.each([
  [{ suburb: 'Analakely', city: 'Antananarivo' }, 'Analakely - Antananarivo'],
  [{ suburb: 'Antananarivo Renivohitra', city: 'Antananarivo' }, 'Antananarivo Renivohitra'],
  [{ suburb: 'Toamasina', city: 'Toamasina Sud' }, 'Toamasina Sud'],
  [{ suburb: ' ', neighbourhood: 3, quarter: 'IVANDRY', city: 'Ivandry' }, 'IVANDRY'],
  [{ hamlet: 'Ici', village: 'Bevalala', municipality: 'Ambohijanaka' }, 'Bevalala - Ambohijanaka'],
  [{ neighbourhood: 'Bevalala', town: 'Ambatolampy' }, 'Bevalala - Ambatolampy'],
  [{ county: "District d'Antananarivo Renivohitra" }, 'Antananarivo'],
  [{ county: 'District d’Antananarivo Atsimondrano' }, 'Antananarivo'],
  [{ county: 'District de Toamasina II' }, 'Toamasina'],
  [{ county: 'Antsirabe I' }, 'Antsirabe'],
  [{ county: 'Renivohitra' }, 'Renivohitra'],
  [{}, ''],
])('%j is named "%s"', async (address, localite) => {
  fetched.mockImplementation(place(address));
  await expect(reverseGeocodeQuartier(-18.9, 47.5)).resolves.toMatchObject({
    localite,
    displayName: 'Ici',
  });
});

test('look-ups one after another leave the service time to breathe', async () => {
  fetched.mockImplementation(place({}));
  await reverseGeocodeQuartier(-18.9, 47.5);
  await jest.advanceTimersByTimeAsync(300);
  const second = reverseGeocodeQuartier(-18.9, 47.5);
  await jest.advanceTimersByTimeAsync(799);
  expect(fetched).toHaveBeenCalledTimes(1);
  await jest.advanceTimersByTimeAsync(1);
  expect(fetched).toHaveBeenCalledTimes(2);
  await second;
});

test('an address is looked up from three letters on', async () => {
  fetched.mockImplementation(
    answer([
      { display_name: 'Lac Anosy, Antananarivo', lat: '-18.91', lon: '47.52', osm_id: 7 },
      { name: 'Parc', display_name: '12, Rue du lac', lat: '-18.92', lon: '47.53' },
    ]),
  );
  expect(await searchAddress(' ab ')).toEqual([]);
  expect(fetched).not.toHaveBeenCalled();

  expect(await searchAddress('lac & parc', { limit: 50 })).toMatchObject([
    { name: 'Lac Anosy', latitude: -18.91, longitude: 47.52, osm_id: 7 },
    { name: 'Parc', latitude: -18.92, longitude: 47.53 },
  ]);
  expect(asked(0)).toContain(
    '/search?q=lac%20%26%20parc&format=json&limit=10&countrycodes=mg&accept-language=fr',
  );
});

test('a failure gives no place and one warning', async () => {
  fetched.mockImplementation(answer({}, 503));
  expect(await reverseGeocode(-18.9, 47.5)).toBeNull();
  expect(asked(0)).toMatch(/\/reverse\?lat=-18.9&lon=47.5&format=json&accept-language=fr&zoom=18$/);
  expect(warned).toHaveBeenLastCalledWith('[geocode] reverseGeocode failed:', 'Nominatim HTTP 503');

  fetched.mockImplementation(answer({ error: 'pas une liste' }));
  expect(await searchAddress('lac')).toEqual([]);
  expect(warned).toHaveBeenCalledTimes(2);
});

test.each([
  ['a place', () => reverseGeocodeQuartier(-18.9, 47.5), null],
  ['an address', () => searchAddress('lac'), []],
])('looking up %s is given up after 8 seconds without an answer', async (_what, lookUp, found) => {
  fetched.mockImplementation(
    (_, init) =>
      new Promise((_resolve, reject) => {
        init?.signal?.addEventListener('abort', () => reject(new Error('abandon')));
      }),
  );
  const done = jest.fn();
  void lookUp().then(done);
  await jest.advanceTimersByTimeAsync(7999);
  expect(done).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(done).toHaveBeenCalledWith(found);
});
