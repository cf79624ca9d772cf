import { genreIcon, parseGenres } from './genres';

const five = ['Roman', 'Poésie', 'Histoire', 'Voyage', 'Art'];

test.each([
  ['a list', five, five],
  ['the text of a list', JSON.stringify(five), five],
  ['a list with gaps', [null, 'Roman', ''], ['Roman']],
  ['another text', 'Roman', []],
  ['nothing', null, []],
])('favourite genres are read from %s', (_, stored, genres) => {
  expect(parseGenres(stored)).toEqual(genres);
});

test('a genre has its icon, an unknown one a book', () => {
  expect([genreIcon('Voyage'), genreIcon('Manga')]).toEqual(['mci:airplane', 'book']);
});
