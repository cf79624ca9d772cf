import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { auth } from '../../../api/auth';
import { rememberMember } from '../../../api/client/lastMember';
import { flushOfflineQueue } from '../../../session/offlineQueue';
import { bodiesOf } from '../../../testing/bodiesOf';
import { connect } from '../../../testing/connect';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { watchReturns } from '../../../testing/watchReturns';
import { DAY, MINUTE } from '../../../utils/durations';
import { ActivitySection } from '../activity/ActivitySection';

const SESSION = 'POST /api/users/me/reading-session';
const HEATMAP = 'GET /api/users/me/reading-sessions/heatmap';

const open = () =>
  openScreen('Profile', () => <ActivitySection shortcuts={[]} hasPulled={false} />);
const button = (name: string | RegExp) => screen.getByRole('button', { name });
const press = (name: string | RegExp) => fireEvent.press(button(name));

/** Otherwise the phone forgets what it has noted, as for another member. */
async function haveUsedPhone() {
  const { data } = await auth.login('034 00 000 01', 'demo-1234');
  await rememberMember(data!.user.uuid);
}

/** The member has put the phone away with the stopwatch running. */
async function leaveRunning(minutes: number, elapsedMs = 0) {
  await haveUsedPhone();
  const since = Date.now() - minutes * MINUTE;
  const session = { state: 'running', elapsedMs, lastStartedAt: since, firstStartedAt: since };
  await AsyncStorage.setItem('tezi-reading-session', JSON.stringify(session));
}

beforeEach(() => AsyncStorage.clear());
afterEach(() => jest.restoreAllMocks());

test('a session goes on while the app is closed; its end reaches the year once it has been sent', async () => {
  await leaveRunning(45);
  let answerSession = () => {};
  const asked = interrupt((request, answer) =>
    request === SESSION
      ? new Promise<void>((resolve) => {
          answerSession = resolve;
        }).then(answer)
      : undefined,
  );
  await open();
  await screen.findByText('En cours · continue en arrière-plan');
  await screen.findByText(/^45:0/);
  fireEvent.changeText(screen.getByLabelText('Nombre de pages lues pendant cette session'), '1a2');
  press('Terminer la session');
  await screen.findByText('Belle session ! 45 min · 12 pages · 16 p/h');
  screen.getByText('Prêt à démarrer');
  await waitFor(() => expect(asked).toContain(SESSION));
  const yearsAsked = () => asked.filter((request) => request === HEATMAP).length;
  const before = yearsAsked();
  await act(async () => answerSession());
  await waitFor(() => expect(yearsAsked()).toBe(before + 1));
  const sent = bodiesOf('POST').at(-1) as object;
  expect(Object.keys(sent)).toEqual(['duration_ms', 'started_at', 'ended_at', 'pages']);
  expect(sent).toHaveProperty('pages', 12);
  expect(await AsyncStorage.getItem('tezi-reading-session')).toContain('stopped');
});

test('a forgotten stopwatch opens paused, without the day that it ran', async () => {
  await leaveRunning(25 * 60, 10 * MINUTE);
  await open();
  await screen.findByText('En pause');
  screen.getByText('10:00');
});

test('a stopwatch that is forgotten in an open app pauses on return, and the member is told', async () => {
  const returnToApp = watchReturns();
  await leaveRunning(30, 10 * MINUTE);
  await open();
  await screen.findByText(/^40:/);
  act(() => returnToApp());
  screen.getByText('En cours · continue en arrière-plan');
  const tomorrow = Date.now() + DAY;
  jest.spyOn(Date, 'now').mockReturnValue(tomorrow);
  act(() => returnToApp());
  await screen.findByText('Session en pause : absence de plus de 24h détectée (anti-oubli).');
  reads('En pause | 10:00 | Reprendre | Terminer');
  expect(await AsyncStorage.getItem('tezi-reading-session')).toContain('paused');
});

test('a session that was paused on another day goes on', async () => {
  interrupt();
  await leaveRunning(0);
  const former = { elapsedMs: 20 * MINUTE, lastStartedAt: null, firstStartedAt: Date.now() - DAY };
  const paused = JSON.stringify({ ...former, state: 'paused' });
  await AsyncStorage.setItem('tezi-reading-session', paused);
  await open();
  await screen.findByText('20:00');
  press('Reprendre la session');
  await screen.findByText('En cours · continue en arrière-plan');
  screen.getByText(/^20:0/);
  press('Mettre en pause la session');
  reads('En pause | 20:');
  press('Reprendre la session');
  press('Terminer la session');
  await screen.findByText('Belle session ! 20 min');
  reads('Prêt à démarrer | 00:00 | Démarrer');
  await waitFor(() =>
    expect(bodiesOf('POST')).toContainEqual({
      duration_ms: expect.closeTo(20 * MINUTE, -5),
      started_at: new Date(former.firstStartedAt).toISOString(),
      ended_at: expect.stringMatching(/^2026-10-14T07:/),
    }),
  );
});

test('a session that could not leave is kept, and sent while the next one runs', async () => {
  await leaveRunning(3);
  let isCut = true;
  const asked = interrupt((request) =>
    isCut && request === SESSION ? Promise.reject(new TypeError('cut')) : undefined,
  );
  await open();
  await screen.findByText('En cours · continue en arrière-plan');
  fireEvent.changeText(screen.getByLabelText('Nombre de pages lues pendant cette session'), '7');
  connect(false);
  press('Terminer la session');
  await screen.findByText('Session terminée : 3 min · 7 pages');
  await waitFor(() => expect(asked).toContain(SESSION));
  press('Démarrer une session');
  await screen.findByText('En cours · continue en arrière-plan');
  isCut = false;
  connect(true);
  await act(() => flushOfflineQueue());
  await waitFor(() => expect(asked.filter((request) => request === SESSION)).toHaveLength(2));
  await screen.findByText('2h13 · 4 sessions');
  expect(screen.queryByText(/^Requête mise en file d'attente/)).toBeNull();
});

test('a session that the service may have counts in the week as the service says', async () => {
  await leaveRunning(25);
  let total_ms = 0;
  interrupt((request) => {
    if (request.endsWith('/reading-sessions/week')) {
      return Response.json({ success: true, data: { total_ms, sessions_count: total_ms && 1 } });
    }
    if (request !== SESSION) return undefined;
    total_ms = 26 * MINUTE;
    return Promise.reject(new TypeError('cut'));
  });
  await open();
  await screen.findByText('En cours · continue en arrière-plan');
  press('Terminer la session');
  await screen.findByText('26 min · 1 session');
});

test('the pages of a short session are told of unless the service refuses them', async () => {
  await leaveRunning(0.5);
  const refusal = { success: false, message: 'Nombre de pages invalide.' };
  interrupt((request) => (request === SESSION ? Response.json(refusal) : undefined));
  await open();
  await screen.findByText('En cours · continue en arrière-plan');
  fireEvent.changeText(screen.getByLabelText('Nombre de pages lues pendant cette session'), '3');
  press('Terminer la session');
  await screen.findByText(refusal.message);
  expect(screen.queryByText(/^Session terminée/)).toBeNull();
  jest.restoreAllMocks();
  interrupt((request) => (request === SESSION ? Promise.reject(new TypeError('cut')) : undefined));
  press('Démarrer une session');
  fireEvent.changeText(await screen.findByLabelText(/^Nombre de pages/), '3');
  press('Terminer la session');
  await screen.findByText('3 pages ajoutées à votre journal.');
});
