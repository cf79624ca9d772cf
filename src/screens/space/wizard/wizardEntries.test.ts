import type { User } from '../../../api/auth';
import { changesOf, entriesOf, firstMissingStep } from './wizardEntries';

const COMPLETE = {
  avatar_url: '/photo.jpg',
  bio: 'Je lis.',
  preferred_genres: '["Roman","Poésie"]',
  city: 'Isoraka',
  latitude: -18.9,
  longitude: 47.5,
  lang: 'fr',
} as User;

test.each([
  [COMPLETE, 0],
  [{ ...COMPLETE, avatar_url: null }, 0],
  [{ ...COMPLETE, bio: '  ' }, 1],
  [{ ...COMPLETE, preferred_genres: '[]' }, 2],
  [{ ...COMPLETE, city: '' }, 3],
  [{ ...COMPLETE, lang: null }, 4],
  [null, 0],
])('opens at the first thing that is missing', (user, place) =>
  expect(firstMissingStep(user)).toBe(place),
);

test('what the record holds is sent again, and what is empty is left out', () => {
  const entries = entriesOf(COMPLETE, 'fr');
  expect(changesOf({ ...entries, bio: ' Je lis. ', city: ' ' })).toEqual({
    bio: 'Je lis.',
    preferred_genres: ['Roman', 'Poésie'],
    latitude: -18.9,
    longitude: 47.5,
  });
  expect(changesOf(entriesOf(null, 'fr'))).toEqual({});
});
