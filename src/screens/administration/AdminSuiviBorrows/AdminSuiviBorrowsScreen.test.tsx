import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import type { SuiviFigures, SuiviKpis } from '../../../api/followUp';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { reads } from '../../../testing/reads';
import { answer, open, press, pressTab } from './testHelpers';

const SUIVI = 'GET /api/admin/borrows/suivi?view=';

afterEach(() => jest.restoreAllMocks());

test('a request says who asks, where the book is, and what has been done', async () => {
  const rows = [
    {
      borrowUuid: 'a',
      status: 'pending',
      ageDays: 0,
      queuePosition: 2,
      borrower: { name: 'Rado Rabe' },
      book: { title: 'Nour', author: 'Raharimanana' },
      copy: { locationType: 'depot', depotName: 'Relais bleu' },
      holder: { name: 'Aina' },
      relayed: true,
      reason: 'En voyage',
      // In Madagascar, it is the next day already.
      lastReminderAt: '2024-03-05T22:30:00Z',
      notes: [{ note: 'Vu', adminName: 'Hasina' }, { note: 'Avant' }],
    },
    {
      borrow_uuid: 'b',
      status: 'pending',
      holder_unavailable_at: '2024-03-05T22:30:00Z',
      holder: { name: 'Lala', isRelayMember: true },
    },
    { borrowUuid: 'c', status: 'expired', copy: {}, holder: { name: 'Aina' } },
  ];
  const kpis: SuiviKpis = {
    demandesActives: 7,
    indisponibilites: 3,
    enAttente7j: 2,
    repartition: [
      { actorUuid: 'u1', actorName: 'Aina', demandes: 4 },
      { actorUuid: 'u2', actorName: 'Lala', demandes: 2, isRelayMember: true },
      { actorName: 'Solo', demandes: 1 },
    ],
  };
  const tabs = { atraiter: 3, sansreponse: 5, fallback: 8, historique: 120 };
  const asked = interrupt((request) => {
    if (request.startsWith('GET /api/friends/status')) return answer({ messagingAllowed: true });
    if (request.startsWith(`${SUIVI}requests`)) return answer({ rows, kpis, tabs });
    return request.includes('/borrows/a/') ? Response.json({ success: true }) : undefined;
  });
  const navigation = await open();
  const [first, second, third] = await screen.findAllByLabelText(/^(Nour|—) — .*, /);
  reads(
    `Nour | Raharimanana | 0 j | R | Rado Rabe | File n° 2 | Relais bleu | Point relais |
    Motif : « En voyage » | relancé le 06/03 | Dernière note — Vu (Hasina) |
    Relancer | Réaffecter | Clôturer | Note`,
    first,
  );
  reads(
    "Lala | Membre relais | Aucun exemplaire ciblé | Suivi par l'admin | Relancer | Réaffecter",
    second,
  );
  reads('— | — | — | ? | — | Aina | Expirée', third);
  expect(third).toHaveTextContent(/Expirée$/);
  for (const [name, count] of [
    ['À traiter', '3'],
    ['Sans réponse', '5'],
    ['Fallback', '8'],
    ['Historique', '99+'],
  ] as const) {
    expect(screen.getByRole('tab', { name })).toHaveTextContent(count + name);
  }
  reads(`Statistiques | 7 | Demandes actives | 3 | Indisponibilités détenteurs |
    2 | En attente > 7 j | 0 | Expirées 30 j | Répartition par détenteur |
    Aina | Membre standard | — 4 | Lala | Membre relais | — 2 | Solo | Membre standard | — 1`);
  for (const text of [
    'Demandes actives : 7',
    'Aina, Membre standard, 4 — appuyez pour ouvrir la messagerie',
    'Lala, Membre relais, 2',
    'Solo, Membre standard, 1',
  ]) {
    screen.getByLabelText(text);
  }
  await press(/^Aina, Membre standard, 4/);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'Conversation',
      params: { userUuid: 'u1', userName: 'Aina' },
    }),
  );
  act(() => navigation.goBack());
  await press('Masquer la répartition');
  expect(screen.queryByLabelText('Lala, Membre relais, 2')).toBeNull();
  await press('Afficher la répartition');
  screen.getByLabelText('Lala, Membre relais, 2');
  await press('Masquer les statistiques');
  expect(screen.queryByLabelText('Demandes actives : 7')).toBeNull();

  await press('Réaffecter — Nour');
  reads(`Réaffecter la demande | Nour — 0 j | Rado Rabe → Relais bleu |
    Réaffecter vers un exemplaire réellement libre ? | La place et le quota de l'emprunteur`);
  fireEvent.press(screen.getByLabelText('Réaffecter'));
  await screen.findByText('Action effectuée.');
  await waitFor(() => expect(screen.queryByText('Réaffecter la demande')).toBeNull());
  expect(asked).toContain('POST /api/admin/borrows/a/reassign');
  expect(bodiesOf('POST').at(-1)).toEqual({});
});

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
  screen.getByText('Note interne visible dans la trace admin de cette demande.');
  fireEvent.changeText(screen.getByLabelText('Note (500 car. max)'), '   ');
  screen.getByText('3/500');
  await press('Ajouter la note');
  await screen.findByText('Le texte de la note est requis.');
  const longest = `Rappeler mardi ${'!'.repeat(485)}`;
  fireEvent.changeText(screen.getByLabelText('Note (500 car. max)'), longest);
  await press('Ajouter la note');
  await screen.findByText(/^Dernière note — Rappeler mardi/);
  expect(asked.filter((request) => request.endsWith('/note'))).toHaveLength(1);
  await press("Note — L'Origine des espèces");
  screen.getByText('0/500');
  await press('Annuler');
  await waitFor(() => expect(screen.queryByText('0/500')).toBeNull());

  await press('Relancer — Nour, 1947');
  const other = screen.getByRole('button', { name: "Relancer — L'Origine des espèces" });
  await waitFor(() => expect(other).toBeDisabled());
  reply();
  await screen.findByText('Détenteur relancé.');
  await screen.findByText(/^relancé le \d\d\/\d\d$/);
  expect(asked.filter((request) => request.endsWith('/relance'))).toHaveLength(1);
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
    { actorKey: 'a', actorName: 'Aina', actorKind: 'member', stockees: 9 },
    { actorKey: 'b', actorName: 'Relais bleu', actorKind: 'depot', isRelayMember: 1 },
    { actorKey: 'e', actorName: 'Relais vert', actorKind: 'depot', actorUuid: 'u4' },
    {
      actorKey: 'c',
      actorName: 'Fidy',
      actorKind: 'member',
      actorUuid: 'u2',
      actorCity: 'Ivato',
      congestion: true,
      congestionScore: 8,
      stockees: '12',
      stockeesDispo: 0,
      verrouillees: 1,
      demandesEnAttente: 5,
      relayees: 2,
      sansReponse: 4,
      transferts30j: 3,
      reactiviteMedianeJ: 0,
    },
    {
      actorKey: 'd',
      actorName: 'Hery',
      actorKind: 'member',
      actorUuid: 'u3',
      isRelayMember: true,
      demandesEnAttente: 7,
    },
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
  screen.getByText('Demandes actives');
  isCut = false;
  await press('Réessayer');
  await screen.findByText('Relais bleu');
  const names = () =>
    screen
      .getAllByLabelText(/^(Aina|Relais (bleu|vert)|Fidy.*|Hery)$/)
      .map((card) => card.props.accessibilityLabel);
  await press('Tri : Stock');
  const busy = 'Fidy, Congestion · 8';
  expect(names()).toEqual([busy, 'Aina', 'Relais bleu', 'Relais vert', 'Hery']);
  expect(screen.getByRole('button', { name: 'Tri : Stock' })).toBeSelected();
  reads(
    `Fidy | Membre standard | Congestion · 8 | Ivato |
    Stockées | 12 dont 0 dispo | Verrouillées | 1 | Demandes en attente | 5 |
    Coincées | 6 | Transferts 30 j | 3 | Réactivité méd. | 0 j | Plus ancienne | —`,
    screen.getByLabelText(busy),
  );
  reads('Aina | Membre standard | Stockées | 9 | Verrouillées | 0');
  await press('Tri : Demandes');
  expect(names()).toEqual(['Hery', busy, 'Aina', 'Relais bleu', 'Relais vert']);
  await press('Tri : Congestion');
  expect(names()).toEqual(['Aina', 'Relais bleu', 'Relais vert', busy, 'Hery']);
  await press('Filtrer : Relais');
  expect(names()).toEqual(['Hery']);
  await press('Filtrer : Dépôts');
  expect(names()).toEqual(['Relais bleu', 'Relais vert']);
  reads('Relais bleu | Membre relais | Point relais | Stockées');
  reads('Relais vert | Point relais | Stockées');
  await press('Filtrer : Tous');
  const contacts = screen.getAllByRole('button', { name: /^Contacter/ });
  expect(contacts.map(({ props }) => props.accessibilityLabel)).toEqual(['Contacter — Fidy']);
  await press('Filtrer : Standards');
  expect(names()).toEqual(['Aina', busy]);
  await press('Contacter — Fidy');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Conversation'));
  expect(navigation.getCurrentRoute()?.params).toEqual({ userUuid: 'u2', userName: 'Fidy' });
});
