import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { friends } from '../../../api/friends';
import type { PublicProfile } from '../../../api/members';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { BadgeRow, ProfileCounters } from './ProfileFigures';
import { UserProfileScreen } from './UserProfileScreen';

/** The demo account whose number ends so. */
const account = (number: string) => `a0000000-0000-4000-8000-0000000000${number}`;
const open = (number: string) =>
  openScreen('UserProfile', UserProfileScreen, { params: { userUuid: account(number) } });
const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.press(await button(name));

afterEach(() => jest.restoreAllMocks());

test('a friend is removed after a question, asked again, and the request taken back at once', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  let isRefused = true;
  interrupt((request) =>
    isRefused && request.startsWith('DELETE') ? Response.json({ success: false }) : undefined,
  );
  const navigation = await open('02');
  for (const text of [
    'Isoraka - Antananarivo',
    /^4\.\d$/,
    'Mes étagères débordent : venez vous servir.',
    '210 XP',
  ])
    await screen.findByText(text);
  for (const count of ['2 amis', '60 livres', '1 en cours', '12 rendus', '5 revues'])
    await screen.findByLabelText(count);
  const remove = async () => {
    await press('Ami');
    act(() => void dialog.mock.lastCall?.[2]?.[1]?.onPress?.());
  };
  await remove();
  await screen.findByText('Erreur');
  isRefused = false;
  await remove();
  await press('Ajouter en ami');
  await screen.findByText("Demande d'ami envoyée.");
  expect(screen.queryByText('Ami retiré.')).toBeNull();
  await press('Demande envoyée');
  await screen.findByText('Demande retirée.');
  await button('Ajouter en ami');
  expect(dialog).toHaveBeenCalledTimes(2);

  for (const [name, page, params] of [
    ['Lire la revue « Agréable »', 'ReviewDetail', { reviewUuid: expect.any(String) }],
    [
      'Envoyer un message à Tahina Rakotomavo',
      'Conversation',
      { userUuid: account('02'), userName: 'Tahina Rakotomavo' },
    ],
  ] as const) {
    await press(name);
    expect(navigation.getCurrentRoute()).toMatchObject({ name: page, params });
    act(() => navigation.goBack());
  }
});

test('who has asked is answered among the requests; whoever hides what they read shows no reviews', async () => {
  interrupt((request, answer) => {
    if (request.includes('/status/'))
      return Response.json({ success: true, data: { status: 'pending_received' } });
    if (!request.endsWith('/public-profile')) return undefined;
    return answer().then(async (profile) => {
      const { data } = await profile.json();
      const shown = { email: 'tahina@example.org', phone: '034 00 000 02' };
      return Response.json({
        success: true,
        data: { ...data, ...shown, privacy_show_reading_history: 0 },
      });
    });
  });
  const navigation = await open('02');
  await press('Répondre à la demande');
  expect(navigation.getCurrentRoute()?.name).toBe('Friends');
  act(() => navigation.goBack());
  reads('tahina@example.org | 034 00 000 02');
  expect(screen.queryByText('Dernières revues')).toBeNull();
});

test('what the member has just asked for shows, though the service tells of it later', async () => {
  interrupt((request) =>
    /^POST .*\/(friends|follows)\//.test(request) ? Response.json({ success: true }) : undefined,
  );
  await open('04');
  await press('Ajouter en ami');
  await press('Suivre ce contributeur');
  await screen.findByText('Vous suivez maintenant ce contributeur');
  await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
  await button('Demande envoyée');
  await button('Ne plus suivre ce contributeur');
});

test('who was asked in a conversation is not offered again on the profile beneath', async () => {
  const navigation = await open('04');
  await button('Ajouter en ami');
  act(() => navigation.navigate('Conversation', { userUuid: account('04'), userName: 'Njaka' }));
  await act(() => friends.request(account('04')));
  act(() => navigation.goBack());
  await button('Demande envoyée');
});

test('following counts at once; a refusal leaves all as it was', async () => {
  let isRefused = false;
  interrupt((request) =>
    isRefused && request.includes('/api/follows') ? Response.json({ success: false }) : undefined,
  );
  await open('04');
  await button('Suivre ce contributeur');
  reads(
    `Njaka lit tout | Pseudo | Contributeur | Ivandry - Antananarivo | 4.0 |
    Une revue par semaine, promis. | Suivre | 0 | amis | 6 | livres | 1 | en cours |
    10 | rendus | 3 | revues | 4 | followers | 530 XP | Premier emprunt`,
  );
  reads('Nouvelles de la saison des pluies — R. Andriamanga | 13 · | 3');
  await press('Suivre ce contributeur');
  await screen.findByText('Vous suivez maintenant ce contributeur');
  expect(screen.getByLabelText('5 followers')).toBeVisible();
  isRefused = true;
  await press('Ne plus suivre ce contributeur');
  await screen.findByText('Erreur');
  expect(screen.getByLabelText('5 followers')).toBeVisible();
  isRefused = false;
  await press('Ne plus suivre ce contributeur');
  await screen.findByText('Vous ne suivez plus ce contributeur');
  await screen.findByLabelText('4 followers');
  await button('Suivre ce contributeur');
});

test('the own profile asks for no friendship, and offers none', async () => {
  const asked = interrupt();
  await open('01');
  await screen.findByText('Dernières revues');
  expect(asked.filter((request) => /profile|reviews|status/.test(request))).toHaveLength(2);
  expect(screen.queryByRole('button', { name: /ami$|message|Suivre/ })).toBeNull();
});

test('nothing shows while one answer is missing, and the member can ask again', async () => {
  let isCut = true;
  interrupt((request) =>
    isCut && request.includes('/status/') ? Promise.reject(new TypeError('offline')) : undefined,
  );
  await open('02');
  const retry = await button('Réessayer');
  expect(screen.queryByText('Tahina Rakotomavo')).toBeNull();
  isCut = false;
  fireEvent.press(retry);
  await button('Ami');
});

test.each<[string, Partial<PublicProfile>, string[], string | null]>([
  ['six badges of seven', { badges_count: 7 }, ['B0', 'B5'], '+1'],
  ['all six', { badges_count: 6 }, ['B5'], null],
  ['ten, and no count of them', {}, ['B5'], null],
])('shows %s', (_case, counts, shown, more) => {
  const badges = Array.from({ length: 10 }, (_, place) => ({ badge_key: `B${place}` }));
  render(<BadgeRow profile={{ uuid: 'u', name: 'Miora', badges, ...counts }} />);
  shown.forEach((badge) => expect(screen.getByText(badge)).toBeVisible());
  expect(screen.queryByText('B6')).toBeNull();
  expect(screen.queryByText(/^\+/)?.props.children ?? null).toBe(more);
});

test('a counter of 0 is a counter; another name for it counts only where it is missing', () => {
  const counts = { friends_count: 0, friend_count: 9, total_borrows: 4, followers_count: 3 };
  render(
    <ProfileCounters profile={{ uuid: 'u', name: 'Miora', role: 'contributor', ...counts }} />,
  );
  ['0 amis', '0 livres', '4 rendus'].forEach((text) =>
    expect(screen.getByLabelText(text)).toBeVisible(),
  );
  expect(screen.queryByText('followers')).toBeNull();

  // A closed profile tells none of them.
  screen.rerender(<ProfileCounters profile={{ uuid: 'u', name: 'Miora' }} />);
  expect(screen.queryByText('amis')).toBeNull();
});
