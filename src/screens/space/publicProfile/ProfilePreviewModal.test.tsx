import { screen } from '@testing-library/react-native';

import type { User } from '../../../api/auth';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { levelOf } from './PreviewRewards';
import { ProfilePreviewModal } from './ProfilePreviewModal';

test.each([
  [0, 1, 0, 0],
  [499, 1, 499, 100],
  [500, 2, 0, 0],
  [1234.7, 3, 234, 47],
  [-20, 1, 0, 0],
])('%p points are level %p', (points, level, within, percent) =>
  expect(levelOf(points)).toMatchObject({ level, within, percent }),
);

const badge = (name: string, rarity?: string) => ({ badge_key: name, name, rarity });
const BADGES = {
  count_unlocked: 0,
  total_xp: 1234,
  unlocked: [
    badge('a', 'common'),
    badge('b', 'unique'),
    badge('c', 'rare'),
    badge('d', 'common'),
    badge('e', 'legendary'),
    badge('f', 'rare'),
    badge('g', 'epic'),
  ],
};
const MEMBER = {
  name: 'Miora Rasoa',
  pseudo: 'Rasoa M.',
  email: 'miora@example.org',
  phone: '034 00 000 01',
  city: 'Isoraka',
  status: 'active',
  bio: ' ',
  books_count: 7,
  total_borrows: 6,
  review_count: 5,
  badges_count: 4,
  preferred_genres: '["Roman"]',
  privacy_show_phone: 1,
} as User;

const show = (user: User | null) =>
  openScreen('Profile', () => (
    <ProfilePreviewModal visible user={user} badges={BADGES} onClose={() => undefined} />
  ));

test('shows what others see: the rarest badges, and only the contacts that are open to them', async () => {
  await show(MEMBER);
  await screen.findByText('Roman');
  reads('Rasoa M. | Isoraka | Compte actif');
  reads('7 | Livres | 6 | Emprunts | 5 | Avis | 0 | Badges');
  reads('Niveau 3 | 234 / 500 XP | 1234 XP au total');
  expect(screen.getAllByText(/^[a-g]$/).map(({ props }) => props.children)).toEqual([
    'e',
    'g',
    'c',
    'f',
    'a',
  ]);
  expect(screen.queryByText('miora@example.org')).toBeNull();
  reads('Email | Masqué | Masqué');
  reads('Téléphone | 034 00 000 01 | Visible');
  expect(screen.queryByText('Bio')).toBeNull();
});

test('a private profile shows no details', async () => {
  await show({ ...MEMBER, privacy_profile_visibility: 'private' });
  await screen.findByText('Profil privé');
  screen.getByText('Badges débloqués');
  for (const hidden of ['Email', 'Roman']) expect(screen.queryByText(hidden)).toBeNull();
});
