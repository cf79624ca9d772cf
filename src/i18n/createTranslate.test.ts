import { createTranslate } from './createTranslate';
import { en } from './en';
import { fr } from './fr';

const french = createTranslate(fr);
const english = createTranslate(en);
const unknownGenre: string = 'Manga';

test.each([
  ['the text of the language', english('tab.home'), 'Home'],
  ['a number as it is', english('suivi.noteCounter', { n: 2.5 }), '2.5/500'],
  [
    'nothing for an absent value',
    french('borrows.relay_avail_cached', { error: null }),
    'Dernier annuaire en cache ()',
  ],
  [
    'placeholders left alone without params',
    french('suivi.covPopStockees'),
    '{n} stockées · attente : {p}',
  ],
  [
    'only the named placeholder',
    french('suivi.covPopStockees', { n: 3, x: 1 }),
    '3 stockées · attente : {p}',
  ],
  [
    'a placeholder that stands twice',
    french('borrows.relay_avail_count', {
      shown: 2,
      shownPlural: 's',
      open: 1,
      openPlural: '',
      time: '14:00',
    }),
    '2 relais affichés · 1 ouvert à 14:00',
  ],
  [
    'a value with a dollar sign',
    english('challenge.reward_unlocked', { reward: '$&' }),
    'Reward unlocked: $&',
  ],
  [
    'later params inside the values of earlier ones',
    french('suivi.covNearest', { name: '{km}', km: 4 }),
    'Plus proche : 4 · 4 km',
  ],
  ['a key made from a value', english(`catalogue.genre.${'Roman'}`), 'Novel'],
  [
    'the key itself when no table holds it',
    english(`catalogue.genre.${unknownGenre}`),
    'catalogue.genre.Manga',
  ],
  ['no text without a key', english(undefined), undefined],
])('gives %s', (_what, text, expected) => {
  expect(text).toBe(expected);
});

test('falls back to French for a text that its table lacks', () => {
  const { 'tab.home': _home, ...incomplete } = en;
  expect(createTranslate(incomplete as typeof en)('tab.home')).toBe('Tranokely');
});
