import type { User } from '../../../api/auth';
import { DAY } from '../../../utils/durations';
import { completionOf } from './completion';

const complete = {
  avatar_url: '/a.png',
  bio: 'Bonjour',
  preferred_genres: '["Roman"]',
  city: 'Ivato',
  latitude: -18.9,
  longitude: 47.5,
  joined_at: '2026-01-01T00:00:00Z',
} as User;
const without = (...names: (keyof User)[]) =>
  Object.fromEntries(names.map((name) => [name, null])) as Partial<User>;

test.each<[changes: Partial<User>, days: number, title: string | undefined, text?: string]>([
  [{}, 0, undefined],
  [{ latitude: 0 }, 0, 'Épinglez votre position sur la carte'],
  [
    { bio: ' ' },
    0,
    "Plus qu'une étape !",
    'Ajoutez votre bio pour vous présenter à la communauté.',
  ],
  [
    without('preferred_genres'),
    0,
    "Plus qu'une étape !",
    'Ajoutez vos genres préférés pour des recommandations sur mesure.',
  ],
  [without('bio', 'city'), 7.9, 'Complétez votre profil', 'Il manque : bio, ville.'],
  [
    without('bio', 'longitude'),
    7.9,
    'Complétez votre profil',
    'Il manque : bio, position sur la carte. Pensez à épingler votre position !',
  ],
  [
    without('bio', 'city'),
    8,
    '3/5 champs complétés',
    'Plus que bio, ville pour un profil complet.',
  ],
  [
    without('bio', 'latitude'),
    8,
    '3/5 champs complétés',
    'Plus que bio, position sur la carte — épinglez votre position en priorité.',
  ],
  [
    without('avatar_url', 'bio', 'city', 'preferred_genres'),
    7,
    'Bienvenue ! Personnalisez votre expérience',
    'Photo, bio, genres préférés et ville pour tirer le meilleur de Tezi Varandel.',
  ],
  [
    without('avatar_url', 'bio', 'city', 'latitude'),
    8,
    'Votre profil est presque vide',
    'Épinglez votre position (essentiel) + photo, bio, genres et ville.',
  ],
  [
    { ...without('avatar_url', 'bio', 'city', 'latitude'), joined_at: 'hier' },
    0,
    'Votre profil est presque vide',
  ],
  [{ ...without('bio', 'city'), joined_at: 'hier' }, 99, 'Complétez votre profil'],
])('with %j after %d days: %s', (changes, days, title, text = '') => {
  const now = Date.parse(complete.joined_at!) + days * DAY;
  const reminder = completionOf({ ...complete, ...changes }, now);
  expect(reminder?.title).toBe(title);
  if (text) expect(reminder?.text).toBe(text);
});
