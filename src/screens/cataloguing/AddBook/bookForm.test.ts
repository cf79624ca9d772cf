import { applyIsbnData, emptyForm, withoutIsbnData } from './bookForm';

const photo = { uri: 'file:///photo.jpg', isFromIsbn: false };
const typed = {
  ...emptyForm,
  title: 'Titre tapé',
  subtitle: 'Sous-titre tapé',
  publisher: 'Éditeur tapé',
  description: 'Résumé tapé',
  language: 'Malgache',
  published_year: '1999',
  tags: 'mer',
  cover: photo,
};

test('a record fills in what it tells, and empties year and pages that it does not', () => {
  expect(applyIsbnData(typed, { author: '', genre: 'Manga', tags: [], coverUrl: '' })).toEqual({
    ...typed,
    published_year: '',
    genre: 'Manga',
  });
  const data = { title: 'Walden', pages: 352, tags: ['lac', 'cabane'], coverUrl: 'https://a/b' };
  expect(applyIsbnData(typed, data)).toMatchObject({
    title: 'Walden',
    pages: '352',
    tags: 'lac, cabane',
    cover: { uri: 'https://a/b', isFromIsbn: true },
  });
});

test('another ISBN takes back what the former one brought, and nothing else', () => {
  const after = applyIsbnData(typed, {
    title: 'Walden',
    publisher: 'Ticknor',
    description: 'Une cabane.',
    coverUrl: 'https://a/b',
  });
  const corrected = { ...after, publisher: 'Gallmeister', language: 'Anglais' };
  expect(withoutIsbnData(corrected, { before: typed, after })).toEqual({
    ...typed,
    publisher: 'Gallmeister',
    language: 'Anglais',
  });
});
