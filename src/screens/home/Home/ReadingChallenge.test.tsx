import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';

import { tellNews } from '../../../api/client/reloads';
import type { UserChallenge } from '../../../api/readingChallenges';
import { ProgressBar } from '../../../components/figures/ProgressBar';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { DAY } from '../../../utils/durations';
import { ReadingChallenge } from './ReadingChallenge';

const CHALLENGES = 'GET /api/users/me/challenges';

const inDays = (days: number) => new Date(Date.now() + days * DAY).toISOString();
const challenge = (fields: Partial<UserChallenge>): UserChallenge => ({
  id: fields.title ?? 'a',
  title: 'Un défi',
  progress: 0,
  target: 10,
  unit: 'livres',
  joined: false,
  ...fields,
});
const answer = (data: unknown, success = true) => Response.json({ success, data });

afterEach(() => jest.restoreAllMocks());

test('a victory is celebrated once, and a challenge joined leads to its books', async () => {
  const asked = interrupt();
  const navigation = await openScreen('Home', ReadingChallenge);
  await screen.findByText('Défi relevé : Le premier pas ! Badge débloqué.');
  screen.getByTestId('confetti', { includeHiddenElements: true });

  const row = () =>
    screen.getByRole('button', { name: /^Trois livres en malgache\. 0 sur 3 livres\./ });
  fireEvent.press(row());
  await screen.findByText(/^Trois livres en malgache — 0\/3 livres\. /);
  expect(navigation.getCurrentRoute()?.name).toBe('Home');

  fireEvent.press(screen.getByLabelText('Rejoindre le défi « Trois livres en malgache »'));
  await screen.findByText('Défi rejoint.');
  await waitFor(() =>
    expect(row()).toHaveProp('accessibilityLabel', expect.stringContaining(' Rejoint.')),
  );
  expect(asked.filter((request) => request === CHALLENGES)).toHaveLength(2);
  expect(screen.getAllByText(/^Défi relevé : /)).toHaveLength(1);

  fireEvent.press(row());
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'Catalogue',
      params: { initialSearch: 'malgache' },
    }),
  );
});

test('progress follows what the member reads, up to the victory', async () => {
  let progress = 7;
  interrupt((request) =>
    request === CHALLENGES
      ? answer([
          challenge({ title: 'Un été', joined: true, progress, justCompleted: progress === 10 }),
        ])
      : undefined,
  );
  await openScreen('Home', ReadingChallenge);
  await screen.findByText('7 / 10 livres');
  expect(screen.UNSAFE_getByType(ProgressBar).props.percent).toBe(70);
  progress = 10;
  await act(async () => tellNews('return_confirmed'));
  await screen.findByText('10 / 10 livres');
  await screen.findByText('Défi relevé : Un été ! Badge débloqué.');
});

test('each row says where the member stands', async () => {
  const sun = { badgeKey: 'sun', badgeName: 'Soleil', rarity: 'rare' };
  interrupt((request) =>
    request === CHALLENGES
      ? answer([
          challenge({ title: 'Atteint', progress: 10, reward: 'Badge Soleil', totalXp: 5 }),
          challenge({ id: 'summer-10', title: 'Dépassé', progress: 12, joined: true }),
          challenge({
            title: 'En cours',
            joined: true,
            endsAt: inDays(3),
            totalXp: 5,
            rewards: [sun, {}],
          }),
          challenge({ title: 'Ouvert', endsAt: '2025-01-31T21:30:00Z', progress: undefined }),
        ])
      : undefined,
  );
  const navigation = await openScreen('Home', ReadingChallenge);
  await screen.findByText('Atteint');
  const textsOf = (title: string) =>
    within(screen.getByRole('button', { name: new RegExp(`^${title}\\.`) }))
      .getAllByText(/./)
      .map(({ props }) => props.children);
  const done = 'Défi relevé !';
  expect(textsOf('Atteint')).toEqual(['Atteint', 'Badge Soleil', done, '10 / 10 livres', done]);
  expect(textsOf('Dépassé')).toEqual(['Dépassé', done, '12 / 10 livres', done]);
  expect(textsOf('En cours')).toEqual([
    'En cours',
    'Rejoint',
    '0 / 10 livres',
    'Verrouillé',
    '+5 XP',
    'Soleil',
    '3 jours restants',
  ]);
  expect(textsOf('Ouvert')).toEqual(['Ouvert', '0 / 10 livres', "Disponible jusqu'au 1 févr."]);
  screen.getByLabelText(
    'En cours. 0 sur 10 livres. 3 jours restants. Rejoint. Récompense : 5 XP. Badges : Soleil.',
  );
  expect(screen.getAllByLabelText(/^Rejoindre le défi/)).toHaveLength(1);
  fireEvent.press(screen.getByRole('button', { name: /^En cours\./ }));
  await screen.findByText('En cours — 0/10 livres. 3 jours restants');
  expect(navigation.getCurrentRoute()?.name).toBe('Home');
  fireEvent.press(screen.getByRole('button', { name: /^Dépassé\./ }));
  expect(navigation.getCurrentRoute()).toMatchObject({ name: 'Catalogue', params: undefined });
});

test('with reduced motion nothing falls, and a refused join says why', async () => {
  jest.spyOn(AccessibilityInfo, 'isReduceMotionEnabled').mockResolvedValue(true);
  let refuse = () => {};
  const held = new Promise<void>((resolve) => (refuse = resolve));
  interrupt((request) =>
    request.endsWith('/join')
      ? held.then(() => Response.json({ success: false, message: 'Trop tard.' }))
      : undefined,
  );
  await openScreen('Home', ReadingChallenge);
  await screen.findByText(/^Défi relevé : /);
  expect(screen.queryByTestId('confetti', { includeHiddenElements: true })).toBeNull();
  fireEvent.press(screen.getByLabelText(/^Rejoindre le défi/));
  await waitFor(() => expect(screen.getByLabelText(/^Rejoindre le défi/)).toBeDisabled());
  refuse();
  await screen.findByText('Trop tard.');
  await screen.findByText('Rejoindre');
});

test.each([
  ['no challenge', () => answer([])],
  ['a refusal', () => answer([challenge({})], false)],
  ['no list', () => answer({})],
])('%s: the card leaves its place', async (_, reply) => {
  let release = () => {};
  const held = new Promise<void>((resolve) => (release = resolve));
  interrupt((request) => (request === CHALLENGES ? held.then(reply) : undefined));
  await openScreen('Home', ReadingChallenge);
  await screen.findByText('Défis de lecture individuelle');
  release();
  await waitFor(() => expect(screen.queryByText('Défis de lecture individuelle')).toBeNull());
});
