import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ComponentType } from 'react';

import { tellChanged, type Topic } from '../../api/client/reloads';
import { interrupt } from '../../testing/interrupt';
import { openScreen } from '../../testing/openScreen';
import { pageRoutes } from './routes';

const id = (start: string, end: number) =>
  `${start.padEnd(8, '0')}-0000-4000-8000-${String(end).padStart(12, '0')}`;
const [event, salon, book] = [id('e', 1), id('5a', 1), id('b', 9)];
const [review, member, living, challenge] = [id('4', 9001), id('a', 2), id('7b', 1), id('6a', 1)];

const PAGES: [
  route: keyof typeof pageRoutes,
  params: object,
  path: string,
  loadedText: RegExp,
  reloadedBy: Topic,
  deletedText?: string,
][] = [
  ['EventDetail', { uuid: event }, `events/${event}`, /^Organisé par/, `events ${event}`],
  [
    'ReviewDetail',
    { reviewUuid: review },
    `reviews/${review}`,
    /commentaires?$/,
    `reviews ${review}`,
  ],
  ['UserProfile', { userUuid: member }, `users/${member}/public-profile`, /^Envoyer un/, 'member'],
  ['BookDetail', { bookUuid: book }, `books/${book}`, /^Informations$/, 'books'],
  ['CorvaneDetail', { uuid: salon }, `corvane/${salon}`, /^Membres \(/, `salons ${salon}`],
  ['CorvaneRoom', { uuid: salon }, `corvane/${salon}`, /^Discussion$/, `salons ${salon}`],
  [
    'LivingBookDetail',
    { uuid: living },
    `living-books/${living}`,
    /^Créneaux disponibles$/,
    `livingBooks ${living}`,
    'Livre vivant introuvable',
  ],
  [
    'FriendChallengeDetail',
    { uuid: challenge },
    `friend-challenges/${challenge}`,
    /^Participants$/,
    'challenges',
    'Défi introuvable',
  ],
];

afterEach(() => jest.restoreAllMocks());

test.each(PAGES)(
  '%s: a lost answer is asked for again, and a record deleted while it is open goes',
  async (route, params, path, loadedText, reloadedBy, deletedText = 'Supprimé hier.') => {
    const screens = (await pageRoutes[route].load()) as Record<string, ComponentType>;
    let reply: (() => Promise<Response>) | undefined = () =>
      Promise.reject(new TypeError('offline'));
    interrupt((request) => (request === `GET /api/${path}` ? reply?.() : undefined));
    const navigation = await openScreen(route, screens[`${route}Screen`]!, {
      params: params as never,
      from: 'Notifications',
    });
    const retry = await screen.findByRole('button', { name: 'Réessayer' });
    expect(screen.queryByText(deletedText)).toBeNull();

    reply = undefined;
    fireEvent.press(retry);
    await waitFor(() => expect(screen.queryAllByText(loadedText)).not.toHaveLength(0));

    const gone = { success: false, message: 'Supprimé hier.' };
    // The service may also refuse with the status of a success. A book's page stays then.
    reply = async () => Response.json(gone);
    await act(async () => tellChanged(reloadedBy));
    const [shown, hidden] =
      route === 'BookDetail' ? [loadedText, deletedText] : [deletedText, loadedText];
    await screen.findByText(shown);
    expect(screen.queryByText(hidden)).toBeNull();

    reply = async () => Response.json(gone, { status: 404 });
    await act(async () => tellChanged(reloadedBy));
    await screen.findByText(deletedText);
    fireEvent.press(screen.getAllByRole('button', { name: 'Retour' })[0]!);
    await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Notifications'));
  },
);
