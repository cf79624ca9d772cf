import type { MemberSummary } from '../../../api/members';
import { memberLine, ratingText } from './memberLine';

test.each<[Partial<MemberSummary>, string]>([
  [{ city: 'Antsirabe' }, 'Antsirabe'],
  [{ city: 'Antsirabe', total_borrows: 1, is_relay_member: 0 }, 'Antsirabe · 1 emprunt'],
  [{ total_borrows: 2, is_relay_member: 1 }, '2 emprunts · Relais'],
  [{ city: null }, ''],
])('%j: "%s"', (known, line) => {
  expect(memberLine({ uuid: 'u', name: 'Miora', ...known }, 'Relais')).toBe(line);
});

test.each([
  [4.46, '4.5'],
  [5, '5.0'],
  [0, null],
  [null, null],
])('a rating of %j shows %j', (rating, text) => {
  expect(ratingText({ rating })).toBe(text);
});
