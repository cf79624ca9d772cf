import {
  buildContextualBanner,
  buildFriendsReadingNow,
  detectAccountAnniversary,
  detectSeasonal,
} from './contextualBanners';

const at = (day: string) => new Date(`${day}T12:00`);

test.each([
  ['2025-03-27', 'printemps'],
  ['2025-03-28', 'alahamady-be'],
  ['2025-04-01', 'alahamady-be'],
  ['2025-04-02', 'printemps'],
  ['2027-03-19', 'printemps'],
  ['2026-06-01', undefined],
  ['2026-06-24', 'independance-mg'],
  ['2026-06-27', undefined],
  ['2026-08-01', 'rentree'],
  ['2026-10-15', 'rentree'],
  ['2026-10-16', undefined],
  ['2026-12-15', 'fetes'],
  ['2026-12-24', 'noel'],
  ['2026-12-26', 'fetes'],
  ['2026-12-31', 'nouvel-an'],
  ['2027-01-01', 'nouvel-an'],
  ['2027-01-05', 'janvier'],
  ['2027-01-21', undefined],
])('%s is %s', (day, id) => {
  expect(detectSeasonal(at(day))?.id).toBe(id);
});

test.each([
  ['2023-06-17', '2024-06-17', 'Vous nous avez rejoints il y a 1 an !'],
  ['2023-06-17', '2025-06-17', '2 ans déjà que vous lisez avec nous'],
  ['2023-12-24', '2025-12-24', '2 ans déjà que vous lisez avec nous'],
  ['2025-12-24', '2025-12-24', 'Joyeux Noël'],
  ['2025-06-17', '2025-06-18', undefined],
  ['hier', '2025-06-17', undefined],
])('who joined on %s reads on %s: %s', (joined, today, title) => {
  const joinedAt = joined === 'hier' ? joined : `${joined}T12:00`;
  expect(buildContextualBanner({ joinedAt, now: at(today) })?.title).toBe(title);
});

test('nobody has an anniversary without a day of joining', () => {
  expect(detectAccountAnniversary(null, at('01-01'))).toBeNull();
  expect(detectAccountAnniversary('', at('01-01'))).toBeNull();
});

test.each([
  [['Soa Rabe'], 12, 'Soa est en train de lire'],
  [['Soa', 'Haja'], 20, 'Soa et Haja lisent en ce moment'],
  [['Soa', 'Haja', 'Vola'], 6, 'Soa, Haja et Vola lisent là'],
  [
    ['Soa', 'Haja', 'Vola', 'Onja', 'Rado'],
    22,
    'Soa, Haja et 3 autres lisent en ce moment — lecture du soir',
  ],
  [['Soa', null], 5, 'Soa et 1 autre lisent en ce moment — lecture du soir'],
  [[null, ' '], 12, undefined],
  [[], 12, undefined],
])('%j at %d h: %s', (names, hour, label) => {
  const friends = names.map((name) => ({ name }));
  expect(buildFriendsReadingNow(friends, new Date(2026, 0, 5, hour))?.label).toBe(label);
});
