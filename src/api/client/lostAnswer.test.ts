import { agrees } from './lostAnswer';

test.each([
  ['a list as text', { preferred_genres: '["Roman"]' }, { preferred_genres: ['Roman'] }, true],
  ['another list', { preferred_genres: '["Art"]' }, { preferred_genres: ['Roman'] }, false],
  [
    'fewer decimals',
    { latitude: -18.5, longitude: 47.25 },
    { latitude: -18.50000004, longitude: 47.25 },
    true,
  ],
  [
    'another place',
    { latitude: -18.5, longitude: 47.25 },
    { latitude: -18.51, longitude: 47.25 },
    false,
  ],
  ['none of the fields', { title: 'Zadig' }, { latitude: -18.5 }, undefined],
])('a record with %s: was the change stored?', (_what, record, sent, stored) =>
  expect(agrees(record, sent)).toBe(stored),
);
