import type { User } from '../api/auth';
import { canWriteReview } from './canWriteReview';

test.each([
  [{ role: 'user' }, false],
  [{ role: 'user', is_contributor: 1 }, true],
  [{ role: 'contributor' }, true],
  [{ role: 'super_admin' }, true],
  [null, false],
])('%j may review a book without having read it: %s', (member, may) => {
  expect(canWriteReview(member as User | null)).toBe(may);
});
