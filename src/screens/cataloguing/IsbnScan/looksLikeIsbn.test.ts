import { looksLikeIsbn } from './looksLikeIsbn';

test.each([
  ['978-2 07 036002-4', true],
  ['207036002X', true],
  ['XXXXXXXXXX', true],
  ['96385074', false],
  ['036000291452', false],
  [undefined, false],
])('%j looks like an ISBN: %s', (text, expected) => {
  expect(looksLikeIsbn(text)).toBe(expected);
});
