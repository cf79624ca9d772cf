import { editionOf } from './missTexts';

test.each([
  [{ published_date: '1877-04-01', publisher: 'Le Messager' }, '1877 · Le Messager'],
  [{ published_date: '1877' }, '1877'],
  [{ publisher: 'Le Messager' }, 'Le Messager'],
  [{}, ''],
])('%j: "%s"', (known, text) => {
  expect(editionOf({ id: 1, query: '', created_at: '', ...known })).toBe(text);
});
