import { emptyForm } from './bookForm';
import { newBook, publishedText, validateStep } from './newBook';
import type { NewCopies } from './useNewCopies';

const atOffice: NewCopies = { holderKind: 'unknown', depotId: 7, memberId: 8, count: 1 };

test.each([
  [0, {}, {}, ['title', 'author']],
  [0, { title: ' ', author: 'A' }, {}, ['title']],
  [1, {}, {}, []],
  [2, {}, { holderKind: 'depot', depotId: null }, ['copyLocation']],
  [2, {}, { holderKind: 'depot' }, []],
  [2, {}, { holderKind: 'member', memberId: null }, []],
  [3, {}, {}, []],
] as const)('step %i with %j and %j lacks %j', (step, form, copies, lacking) => {
  const errors = validateStep(step, { ...emptyForm, ...form }, { ...atOffice, ...copies });
  expect(Object.keys(errors)).toEqual(lacking);
});

const sent = (form: object, copies: object = {}, isbn = '') =>
  newBook({ isbn, form: { ...emptyForm, ...form }, copies: { ...atOffice, ...copies } });

test.each([
  ['1954 env.', 1954],
  [' 0', undefined],
  ['vers 1954', undefined],
  ['', undefined],
])('the year "%s" is sent as %s', (published_year, year) => {
  expect(sent({ published_year }).published_year).toBe(year);
});

test('only what holds is sent', () => {
  expect(sent({ title: ' Titre ', tags: ' mer, , lune,' }, {}, ' 978-2 ')).toMatchObject({
    title: ' Titre ',
    tags: ['mer', 'lune'],
    isbn: '978-2',
    isbn_source: 'Manual',
  });
  const cover = { uri: 'https://a/b', isFromIsbn: true };
  expect(sent({ cover }).cover_external).toBe('https://a/b');
  expect(sent({ cover: { ...cover, isFromIsbn: false } }).cover_external).toBeUndefined();
  const places = (copies: object) => {
    const { initial_copy_depot_id, initial_copy_holder_id } = sent({}, copies);
    return [initial_copy_depot_id, initial_copy_holder_id];
  };
  expect(places({})).toEqual([undefined, undefined]);
  expect(places({ holderKind: 'depot' })).toEqual([7, undefined]);
  expect(places({ holderKind: 'member' })).toEqual([undefined, 8]);
});

test.each([
  [
    { existing: true, copies_added: 2, copies_total: 5 },
    'Exemplaire ajouté ! (2 ajouté, 5 au total)',
  ],
  [{ existing: true, copies_added: 2 }, "Exemplaire ajouté à l'œuvre existante !"],
  [{ existing: false, copies_added: 3, copies_total: 3 }, 'Livre publié ! (3 exemplaires créés)'],
  [{ copies_added: 1 }, 'Livre publié !'],
] as const)('%j reads "%s"', (created, text) => {
  expect(publishedText(created)).toBe(text);
});
