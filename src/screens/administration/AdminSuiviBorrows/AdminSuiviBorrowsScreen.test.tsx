import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';

import type { SuiviCoverage, SuiviFigures } from '../../../api/followUp';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { AdminSuiviBorrowsScreen } from './AdminSuiviBorrowsScreen';

const SUIVI = 'GET /api/admin/borrows/suivi?view=';

const open = () =>
  openScreen('AdminSuiviBorrows', AdminSuiviBorrowsScreen, { phone: '034 00 000 06' });
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const pressTab = async (name: string) => fireEvent.press(await screen.findByRole('tab', { name }));
const answer = (data: object) => Response.json({ success: true, data });

afterEach(() => jest.restoreAllMocks());

test('a request is closed after a refusal, with the note that was written, and leaves its tab', async () => {
  let isRefused = true;
  interrupt((request) =>
    isRefused && request.endsWith('/close')
      ? Response.json({ success: false, message: 'Revenez dans une minute.' }, { status: 409 })
      : undefined,
  );
  await open();
  await press('Clôturer — Nour, 1947');
  screen.getByText('Nour, 1947 — 20 j');
  screen.getByText(/^Clôturer en douceur \? Rado est libéré/);
  const note = screen.getByLabelText('Note (facultative, 500 car. max)');
  fireEvent.changeText(note, '  Vu au téléphone. ');
  await press('Clôturer en douceur');
  // Once in the sheet, once as a toast.
  expect(await screen.findAllByText('Revenez dans une minute.')).toHaveLength(2);
  expect(note).toHaveProp('value', '  Vu au téléphone. ');

  isRefused = false;
  await press('Clôturer en douceur');
  await screen.findByText("Demande clôturée, l'emprunteur est libéré.");
  await waitFor(() => expect(screen.queryByText('Nour, 1947')).toBeNull());
  expect(bodiesOf('POST').at(-1)).toEqual({ note: 'Vu au téléphone.' });
  await pressTab('Historique');
  await screen.findByText('Nour, 1947');
  screen.getByText('Dernière note — Vu au téléphone. (Hasina Raveloarison)');
  expect(screen.queryByRole('button', { name: /^Relancer/ })).toBeNull();
});

test('a note needs a text; a reminder goes out one at a time', async () => {
  let reply = () => undefined as void;
  const held = new Promise<void>((resolve) => (reply = resolve));
  const asked = interrupt((request, send) =>
    request.endsWith('/relance') ? held.then(send) : undefined,
  );
  await open();
  await press('Note — Nour, 1947');
  fireEvent.changeText(screen.getByLabelText('Note (500 car. max)'), '   ');
  screen.getByText('3/500');
  await press('Ajouter la note');
  await screen.findByText('Le texte de la note est requis.');
  await press('Annuler');

  await press('Relancer — Nour, 1947');
  const other = screen.getByRole('button', { name: "Relancer — L'Origine des espèces" });
  await waitFor(() => expect(other).toBeDisabled());
  reply();
  await screen.findByText('Détenteur relancé.');
  await screen.findByText(/^relancé le \d\d\/\d\d$/);
  expect(asked.filter((request) => /(relance|note)$/.test(request))).toHaveLength(1);
});

test('a search is sent once typing has paused, and figures are those of the latest answer', async () => {
  const figures: SuiviFigures = {
    kpis: { demandesActives: 7 },
    tabs: { sansreponse: 3 },
    reminderDays: 9,
  };
  const asked = interrupt((request) =>
    request.startsWith(`${SUIVI}requests`)
      ? answer({ ...(request.includes('&q=') ? { reminderDays: 0 } : figures), rows: [] })
      : undefined,
  );
  await open();
  await screen.findByText('Aucune demande ici');
  screen.getByText('7');
  await pressTab('Sans réponse');
  await screen.findByText('Demandes ciblées sans réponse depuis plus de 9 jours.');
  const field = screen.getByLabelText('Rechercher — titre, auteur, emprunteur…');
  fireEvent.changeText(field, ' ro');
  fireEvent.changeText(field, '  roman ');
  await waitFor(() => expect(screen.queryByText('7')).toBeNull());
  screen.getByText('Demandes ciblées sans réponse depuis plus de 9 jours.');
  expect(asked.filter((request) => request.includes('suivi'))).toEqual([
    `${SUIVI}requests&tab=atrier&page=1&limit=20`,
    `${SUIVI}requests&tab=sansreponse&page=1&limit=20`,
    `${SUIVI}requests&tab=sansreponse&page=1&limit=20&q=roman`,
  ]);
});

test('holders are filtered and sorted, and one writes to those who are no relay', async () => {
  const actors = [
    { actorKey: 'a', actorName: 'Aina', actorKind: 'member', actorUuid: 'u1', stockees: 9 },
    { actorKey: 'b', actorName: 'Relais bleu', actorKind: 'depot', isRelayMember: 1 },
    { actorKey: 'c', actorName: 'Fidy', actorKind: 'member', actorUuid: 'u2', stockees: '12' },
    { actorKey: 'd', actorName: 'Hery', actorKind: 'member', actorUuid: 'u3', isRelayMember: true },
  ];
  let isCut = true;
  interrupt((request) => {
    if (request.startsWith('GET /api/friends/status')) return answer({ messagingAllowed: true });
    if (!request.startsWith(`${SUIVI}actors`)) return undefined;
    return isCut ? Response.json({ success: false }) : answer({ actors });
  });
  const navigation = await open();
  await pressTab('Par acteur');
  await screen.findByLabelText(/^Impossible de charger le suivi\./);
  isCut = false;
  await press('Réessayer');
  await screen.findByText('Relais bleu');
  const names = () =>
    screen
      .getAllByLabelText(/^(Aina|Relais bleu|Fidy|Hery)$/)
      .map((card) => card.props.accessibilityLabel);
  await press('Tri : Stock');
  expect(names()).toEqual(['Fidy', 'Aina', 'Relais bleu', 'Hery']);
  await press('Tri : Congestion');
  expect(names()).toEqual(['Aina', 'Relais bleu', 'Fidy', 'Hery']);
  await press('Filtrer : Dépôts');
  expect(names()).toEqual(['Relais bleu']);
  expect(within(screen.getByLabelText('Relais bleu')).getAllByText(/relais$/)).toHaveLength(2);
  await press('Filtrer : Standards');
  expect(screen.queryByRole('button', { name: 'Contacter — Hery' })).toBeNull();
  await press('Contacter — Fidy');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Conversation'));
  expect(navigation.getCurrentRoute()?.params).toEqual({ userUuid: 'u2', userName: 'Fidy' });
});

test('the coverage shown is that of the radius chosen last', async () => {
  const coverageOf = (km: number): SuiviCoverage => ({
    coverRadiusKm: km,
    proposals: [{ zone: `Zone à ${km} km`, candidates: [{ uuid: 'u1', name: 'Aina', livres: 2 }] }],
  });
  let reply = () => undefined as void;
  const held = new Promise<void>((resolve) => (reply = resolve));
  const asked = interrupt((request) => {
    const [, km] = /view=coverage&radius=(\d+)/.exec(request) ?? [];
    if (request.startsWith('GET /api/friends/status')) return answer({ messagingAllowed: true });
    if (!km) return undefined;
    const made = () => answer({ coverage: coverageOf(Number(km)) });
    return km === '8' ? held.then(made) : made();
  });
  const navigation = await open();
  await pressTab('Couverture');
  await screen.findByText('Zone à 3 km');
  await press('Rayon : 8 km');
  expect(screen.queryByText('Zone à 3 km')).toBeNull();
  await press('Rayon : 1 km');
  await screen.findByText('Zone à 1 km');
  await act(async () => reply());
  screen.getByText('Zone à 1 km');
  expect(asked.filter((request) => request.includes('coverage'))).toHaveLength(3);

  fireEvent.press(screen.getByText('Aina (2 livres)'));
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Conversation'));
  expect(navigation.getCurrentRoute()?.params).toMatchObject({
    prefillMessage: expect.stringMatching(/^Bonjour Aina, .* pour Zone à 1 km \?/),
  });
});
