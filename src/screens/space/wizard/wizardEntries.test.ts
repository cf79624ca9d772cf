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

test('only what was changed is sent, and what is empty is left out', () => {
  const start = entriesOf(COMPLETE, 'fr');
  expect(changesOf({ ...start, bio: ' Je lis. ', city: ' ' }, start)).toEqual({});
  const changed = { bio: 'Je relis. ', genres: ['Roman'], position: { lat: -18.9, lng: 47 } };
  expect(changesOf({ ...start, ...changed }, start)).toEqual({
    bio: 'Je relis.',
    preferred_genres: ['Roman'],
    latitude: -18.9,
    longitude: 47,
  });
});
