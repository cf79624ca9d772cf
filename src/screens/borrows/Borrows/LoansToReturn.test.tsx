import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { Alert } from 'react-native';

import type { Borrow } from '../../../api/borrows';
import { tellChanged } from '../../../api/client/reloads';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { reads } from '../../../testing/reads';
import { BORROWED, findRow, inDays, loans, open, press, say } from './testHelpers';

afterEach(() => jest.restoreAllMocks());

const PASS_ON = 'Transférer au suivant';
const RELAY_POINT = 'Rendre à un Point Relais';
const CONTACT = 'Contacter Lova';
const EXTEND = 'Demander une extension';
const CODE = 'Afficher le QR de retour';

test.each<[loan: Partial<Borrow>, card: string, sheet: string, choices: string[]]>([
  [
    { status: 'active', queue_count: null },
    'Candide | Voltaire | Prêté par Lova | 10j | restants | Rendre au relais',
    '10 jours restants | Que voulez-vous faire ? | ② Rendre le livre à un Point Relais',
    [RELAY_POINT, CONTACT, EXTEND],
  ],
  [
    { status: 'active', queue_count: 2, days_left: 3 },
    `Plus que 3j avant l'échéance | Pensez à le passer au suivant. |
     Candide | Voltaire | Prêté par Lova | 3j | restants |
     Transférer au suivant | Relais disponibles à une date`,
    `3 jours restants | Que voulez-vous faire ? |
     ① Transférer au membre suivant dans la file (2 en attente)`,
    [PASS_ON, RELAY_POINT, CONTACT, EXTEND],
  ],
  [
    { status: 'overdue', queue_count: 1, days_left: -2, is_retroactive: 1, holder_is_org: 1 },
    `En retard de 2j | Pensez à le passer au suivant. | Prêt rétroactif — déclaré a posteriori |
     Candide | Voltaire | Prêté par Lova | 2j | de retard |
     Transférer au suivant | Relais disponibles à une date`,
    `En retard de 2j | Que voulez-vous faire ? |
     ① Transférer au membre suivant dans la file (1 en attente)`,
    [PASS_ON, RELAY_POINT, EXTEND],
  ],
  [
    { status: 'relay_pending', queue_count: 1, relay_deadline: '2025-03-05T11:05:00Z' },
    `Délai de grâce — déposez avant le 5 mars |
     Candide | Voltaire | Prêté par Lova | 0j | relais |
     Rendre au relais | Relais disponibles à une date`,
    "Que voulez-vous faire ? | ② Déposer au Point Relais (file d'attente en cours)",
    [RELAY_POINT, CONTACT],
  ],
  [
    { status: 'return_pending', queue_count: 0, due_date: null, pickup_depot_id: 4 },
    `Ce livre est disponible dans un point relais — récupérez-le directement |
     Candide | Voltaire | Prêté par Lova | 14j | restants |
     Rendre au relais | Relais disponibles à une date`,
    'Que voulez-vous faire ? | Afficher le QR de retour (déjà généré)',
    [CODE, CONTACT],
  ],
])('a loan that is %j', async (loan, card, sheetTexts, choices) => {
  interrupt(loans({ ...BORROWED, ...loan }));
  await open();
  await findRow(`A rendre (1) | ${card}`);
  await press('Actions pour Candide');
  const sheet = within((await screen.findByText('Que voulez-vous faire ?')).parent!.parent!);
  await findRow(`Candide | Voltaire | Détenu par: Lova | 034 00 000 98 | ${sheetTexts}`);
  const offered = sheet.getAllByRole('button').map(({ props }) => props.accessibilityLabel);
  expect(offered).toEqual(choices);
});

test('a return code is shown again once the service gives it', async () => {
  const answers = [
    Response.json({ success: false }, { status: 503 }),
    Response.json({ success: true, data: { qr: null } }),
    Response.json({ success: true, data: { qr: { token: 'AB12' } } }),
  ];
  const asked = interrupt((request) =>
    request.endsWith('/return-qr')
      ? answers.shift()
      : loans({ ...BORROWED, status: 'return_pending' })(request),
  );
  const navigation = await open();
  await press('Actions pour Candide');
  await press(CODE);
  await screen.findByText(/^Erreur serveur/);
  const codes = () => asked.filter((request) => request.endsWith('/return-qr'));
  await press(CODE);
  await waitFor(() => expect(codes()).toHaveLength(2));
  await press(CODE);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'QRScan',
      params: { mode: 'return_handover', borrowUuid: 'l', qrData: { token: 'AB12' } },
    }),
  );
});

test('a book goes back by a code, once the service gives it', async () => {
  type Reply = () => Response | Promise<Response>;
  let reply: Reply = () => Response.json({ success: false, message: 'Ce relais est complet.' });
  const earlier = { success: true, data: { qr: { token: 'for another receiver' } } };
  interrupt((request) => {
    if (request.endsWith('/return-qr')) return Response.json(earlier);
    return request.endsWith('/return') ? reply() : undefined;
  });
  const navigation = await open();
  await press('Actions pour Le Comte de Monte-Cristo');
  fireEvent.press((await screen.findAllByRole('radio'))[0]!);
  await press(/^Générer le QR de retour/);
  await screen.findByText('Ce relais est complet.');
  expect(navigation.getCurrentRoute()?.name).toBe('Borrows');

  const data = { token: 'T', redirectedFromOrg: true, receiverName: 'Relais Ivandry' };
  reply = () => Response.json({ success: true, data });
  await press(/^Générer le QR de retour/);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'QRScan',
      params: { mode: 'return_handover', qrData: data, bookTitle: 'Le Comte de Monte-Cristo' },
    }),
  );
  await screen.findByText(/^Retour redirigé vers Relais Ivandry/);
});

test('a loan is passed on, and a question about a request goes to whoever has the book', async () => {
  const request = {
    ...BORROWED,
    uuid: 'r',
    status: 'pending',
    queue_position: 2,
    holder_uuid: 'h',
    holder_name: 'Hery',
    holder_unavailable_at: '2025-03-05T11:05:00Z',
  };
  const unnamed = { uuid: 's', status: 'pending', holder_uuid: 'i', title: 'Zadig' };
  const own = loans({ ...BORROWED, status: 'active', queue_count: 1 }, request, unnamed);
  const data = { token: 'AB12', nextBorrowUuid: 'n', nextBorrowerName: 'Soa' };
  interrupt((asked) =>
    asked === 'POST /api/borrows/l/transfer-to-next-qr'
      ? Response.json({ success: true, data })
      : own(asked),
  );
  const navigation = await open();
  await press('Actions pour Candide');
  const waiting = `Le detenteur va vous montrer un QR code. Scannez-le pour recevoir le livre. |
    Scanner le QR de remise | Annuler la demande`;
  await findRow(`
    Candide | Position #2 en file |
    Suivi par l'admin | L'administrateur cherche une solution — votre place est conservée. |
    ${waiting} | H | Hery | 034 00 000 98 | Contacter`);
  reads(`Zadig | ${waiting}`);
  screen.getByRole('button', { name: 'Contacter le détenteur' });
  await press('Générer le QR de transfert');
  await waitFor(() =>
    expect(navigation.getCurrentRoute()?.params).toMatchObject({
      mode: 'borrow_handover',
      borrowUuid: 'n',
      qrData: { token: 'AB12' },
      instruction: 'Montrez ce QR à Soa pour confirmer le transfert du livre.',
      bookTitle: 'Candide',
    }),
  );
  act(() => navigation.goBack());
  await press('Contacter Hery');
  await waitFor(() =>
    expect(navigation.getCurrentRoute()?.params).toMatchObject({
      userUuid: 'h',
      prefillMessage: 'Bonjour Hery, au sujet du livre « Candide » par Voltaire. ',
    }),
  );
  act(() => navigation.goBack());
  await press('Actions pour Candide');
  await press(RELAY_POINT);
  await screen.findByText('Retourner le livre');
});

test('two loans are extended side by side, and a request without a network waits', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  const book = { uuid: 'c', title: 'Zadig', author: 'Voltaire' };
  const other = { ...BORROWED, uuid: 'm', book, due_date: inDays(0), queue_count: 1 };
  const answers: (() => void)[] = [];
  let isCut = false;
  interrupt((request) => {
    if (!request.endsWith('/extend'))
      return loans({ ...BORROWED, status: 'active' }, { ...other, status: 'overdue' })(request);
    return isCut
      ? Promise.reject(new TypeError('offline'))
      : new Promise((resolve) => answers.push(() => resolve(Response.json({ success: true }))));
  });
  await open();
  await screen.findByText('Candide');
  reads(`
    À rendre aujourd'hui ! | Passez-le au suivant ou rendez-le. |
    Zadig | Voltaire | Prêté par Lova | 0j | restants`);
  // The next to be returned comes first.
  expect(screen.root).toHaveTextContent(/A rendre \(2\).*Zadig.*Candide/);
  for (const [title, choice] of [
    ['Candide', '+7 jours'],
    ['Zadig', '+14 jours'],
  ] as const) {
    await press(`Actions pour ${title}`);
    await press(EXTEND);
    await waitFor(() => expect(dialog.mock.lastCall?.[1]).toContain(title));
    act(() => dialog.mock.lastCall?.[2]?.find(({ text }) => text === choice)?.onPress?.());
    const button = await screen.findByRole('button', {
      name: `Actions pour ${title} — chargement`,
    });
    expect(button).toBeDisabled();
  }
  await waitFor(() => expect(answers).toHaveLength(2));
  expect(bodiesOf('POST').slice(-2)).toEqual([{ extraDays: 7 }, { extraDays: 14 }]);
  await act(async () => answers.forEach((answer) => answer()));
  await waitFor(() => expect(screen.getAllByText(/^Demande d'extension envoyée/)).toHaveLength(2));

  isCut = true;
  await press('Actions pour Candide');
  await press(EXTEND);
  await waitFor(() => expect(dialog.mock.lastCall?.[1]).toContain('Candide'));
  act(() => dialog.mock.lastCall?.[2]?.find(({ text }) => text === '+3 jours')?.onPress?.());
  await screen.findByText("Erreur réseau : action mise en file d'attente.");
});

test('an open sheet shows the loan as it is now, and keeps one that has ended', async () => {
  const dueIn = (days: number) => ({
    ...BORROWED,
    status: 'active',
    queue_count: 1,
    due_date: inDays(days),
  });
  let own = [dueIn(2)];
  const nothing = say({ 'books/mine': [], 'borrows/requests': [] });
  interrupt((request) => loans(...own)(request) ?? nothing(request));
  const navigation = await open();
  await screen.findByText('Livres que je detiens (0)');
  screen.getByText('Aucun livre detenu.');
  await press('Actions pour Candide');
  await screen.findByText('2 jours restants');
  own = [dueIn(9)];
  await act(async () => tellChanged('loans'));
  await screen.findByText('9 jours restants');
  own = [];
  await act(async () => tellChanged('loans'));
  await screen.findByText('Aucun livre en votre possession pour le moment.');
  expect(screen.queryByText(/^A rendre/)).toBeNull();
  await press(CONTACT);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()?.params).toMatchObject({
      userUuid: 'o',
      prefillMessage: 'Bonjour Lova, au sujet du livre « Candide » par Voltaire. ',
    }),
  );
});
