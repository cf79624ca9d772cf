import { displayNamesOf } from './displayNames';
import { initialsOf } from './initials';

test.each([
  [null, [], '?'],
  ['  ', [], '?'],
  ['Soa', ['Soa'], 'S'],
  ['Ny  Aina Soa', ['Aina Ny', 'Soa Ny', 'Aina Soa', 'Ny  Aina Soa'], 'NA'],
  ['A B A', ['B A', 'A A', 'A B A'], 'AB'],
  ['a b c d e', ['b a', 'c a', 'd a', 'e a', 'b c', 'b d', 'b e', 'c d'], 'AB'],
])('%j gives %j and %s', (name, names, initials) => {
  expect(displayNamesOf(name)).toEqual(names);
  expect(initialsOf(name)).toBe(initials);
});
