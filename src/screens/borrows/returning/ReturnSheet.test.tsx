import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { Alert, Linking, Text } from 'react-native';

import type { Borrow } from '../../../api/borrows';
import type { RelayDirectoryEntry } from '../../../api/places';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { setPhoneZone } from '../../../testing/phoneZone';
import { reads } from '../../../testing/reads';
import { ReturnSheet } from './ReturnSheet';

afterEach(() => jest.restoreAllMocks());

const MEMBER = { kind: 'member', uuid: 'm', name: 'Hery' } as const;
const directory: RelayDirectoryEntry[] = [
  { kind: 'depot', id: 1, name: 'Sans personne', opening_hours: '0h-23h59' },
  { kind: 'depot', id: 2, name: 'Fermé ce jour', manager_name: 'Soa', opening_hours: 'Fermé' },
  MEMBER,
  { ...MEMBER, uuid: 'n', name: 'Noro', relay_hours: 'Sur RDV' },
  { kind: 'org', name: 'Siège', manager_name: 'Lova', opening_hours: '0h-23h59' },
  {
    kind: 'depot',
    id: 3,
    uuid: 'e',
    name: "L'école",
    city: 'Ivandry',
    distance_km: 0.35,
    manager_name: 'Rado',
    phone: '034 00 000 97',
    address: 'Lot 4',
    opening_hours: '0h-23h59',
  },
];

const LOAN: Borrow = { uuid: 'l', status: 'return_pending', title: 'Candide' };

function Sheet({ of = LOAN, onReturned = jest.fn() }) {
  const [loan, setLoan] = useState<Borrow | null>(of);
  return (
    <>
      <Text onPress={() => setLoan(of)}>Rendre</Text>
      <ReturnSheet loan={loan} onClose={() => setLoan(null)} onReturned={onReturned} />
    </>
  );
}

const names = () =>
  screen
    .getAllByRole('radio')
    .map(({ props }) => props.accessibilityLabel.split('Sélectionner ')[1]);

test('receivers are found, chosen and sent once', async () => {
  let isReachable = false;
  const unanswered = [new Promise<Response>(() => undefined)];
  interrupt((request) => {
    if (request === 'PATCH /api/borrows/l/return') return new Promise(() => undefined);
    if (request !== 'GET /api/depots/directory') return undefined;
    const refusal = { success: false, message: 'Fermé pour travaux' };
    const answer = isReachable ? { success: true, data: { items: directory } } : refusal;
    return unanswered.shift() ?? Response.json(answer);
  });
  await openScreen('Borrows', Sheet);
  // Each opening asks anew, whatever became of the request before.
  await screen.findByText('Chargement des relais…');
  fireEvent.press(screen.getByRole('button', { name: 'Fermer la fenêtre' }));
  fireEvent.press(screen.getByText('Rendre'));
  await screen.findByText('Fermé pour travaux');
  isReachable = true;
  fireEvent.press(screen.getByText('Réessayer'));

  // Those who take books first, and of these the open ones.
  await screen.findByText(/^6 destinations · 5 éligibles au retour · 3 ouvertes à/);
  expect(names()).toEqual(['Siège', "L'école", 'Noro', 'Hery', 'Fermé ce jour']);
  // Hery and Noro. The others are places.
  expect(screen.getAllByText(/^Membre Relais/)).toHaveLength(2);
  screen.getByText(/^Sans responsable joignable/);
  screen.getByText(/^Retour déjà initié/);
  reads(`
    L'école | Point Relais · Ivandry · 350 m | 0h-23h59 | Ouvert |
    Responsable : Rado | 034 00 000 97 | Lot 4 | Message | Appeler`);
  reads(`
    Noro | Membre Relais | Sur RDV | Sur RDV |
    Disponible sur rendez-vous — convenez d’un créneau par message.`);
  reads('Hery | Membre Relais | Horaires NC');
  expect(screen.queryByText('Je le garde')).toBeNull();
  fireEvent.press(screen.getByRole('switch', { name: 'Ouverts uniquement' }));
  expect(names()).toEqual(['Siège', "L'école"]);
  fireEvent.press(screen.getByRole('switch', { name: 'Afficher tous les relais' }));
  const waiting = screen.getByRole('button', { name: 'Choisir une destination' });
  expect(waiting).toBeDisabled();

  fireEvent.press(screen.getByRole('radio', { name: 'Sélectionner Siège' }));
  for (const words of ['ivandry', 'rado', 'ECOLE ']) {
    fireEvent.changeText(screen.getByLabelText('Rechercher un relais'), words);
    expect(names()).toEqual(["L'école"]);
  }
  const generate = (name: string) =>
    screen.getByRole('button', { name: new RegExp(`^Générer le QR de retour — ${name}`) });
  generate('Siège');
  fireEvent.press(screen.getByRole('radio'));
  fireEvent.press(generate("L'école"));
  fireEvent.press(generate("L'école"));
  expect(screen.getByRole('radio')).toBeDisabled();
  await waitFor(() =>
    expect(bodiesOf('PATCH')).toEqual([{ returnToType: 'depot', returnToId: 3 }]),
  );
});

test.each([
  'America/New_York',
  'Europe/Paris',
  'Indian/Antananarivo',
  'Indian/Reunion',
  'Pacific/Auckland',
])('hours and days are those of Madagascar, with the phone set to %s', async (zone) => {
  setPhoneZone(zone);
  jest.spyOn(Date, 'now').mockReturnValue(Date.parse('2026-06-08T08:14:00+03:00'));
  const relay = { kind: 'depot', manager_name: 'Soa' } as const;
  const items: RelayDirectoryEntry[] = [
    { ...relay, id: 1, name: 'Du lundi', opening_hours: 'Lun 8h-9h' },
    { ...relay, id: 2, name: 'Du mardi', opening_hours: 'Mar 7h-9h' },
  ];
  interrupt((request) =>
    request === 'GET /api/depots/directory'
      ? Response.json({ success: true, data: { items } })
      : undefined,
  );
  const loan = {
    ...LOAN,
    status: 'relay_pending',
    relay_deadline: '2026-06-09T20:59:59Z',
  } as const;
  await openScreen('Borrows', () => (
    <ReturnSheet loan={loan} onClose={jest.fn()} onReturned={jest.fn()} />
  ));
  await screen.findByText(/1 ouverte à 08:30$/);
  screen.getByText(/demain 07h/);
  screen.getByText(/avant le 9 juin\./);
  screen.getByText('Mer. 10/06');
  expect(
    screen.getByRole('button', { name: /^Je voudrais le rendre… Aujourd.hui/ }),
  ).toBeSelected();
  fireEvent.press(screen.getByRole('button', { name: /^Je voudrais le rendre… Demain/ }));
  fireEvent.press(screen.getByRole('button', { name: 'Heure 07 h 30' }));
  await screen.findByText(/1 ouverte à 07:30$/);
  reads('Du mardi | Point Relais | Mar 7h-9h | Ouvert');
});

test.each<
  [loan: Partial<Borrow>, place: RegExp, question: string | null, path: string, told: RegExp]
>([
  [
    {},
    /^Chez moi$/,
    'Auto-retour',
    'POST /api/borrows/l/self-return',
    /^Livre remis en stock chez vous/,
  ],
  [
    { queue_count: 0 },
    /^Je le garde$/,
    'Devenir détenteur',
    'POST /api/borrows/l/self-close',
    /^Emprunt clôturé — vous êtes détenteur/,
  ],
  [
    { can_self_keep: 0, self_keep_queue_count: 2 },
    /^Je le garde \(indisponible\) — Indisponible : 2 membre\(s\) attendent/,
    null,
    '',
    /^Ce livre a une file d'attente \(2 membre\(s\)\)/,
  ],
])('a relay member ends the loan %j without a code', async (loan, place, question, path, told) => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  const refusals = [Response.json({ success: false, message: 'Trop tard.' })];
  const asked = interrupt((request) =>
    request === path ? (refusals.pop() ?? Response.json({ success: true })) : undefined,
  );
  const onReturned = jest.fn();
  const Loan = () => <Sheet of={{ ...LOAN, ...loan }} onReturned={onReturned} />;
  await openScreen('Borrows', Loan, { phone: '034 00 000 03' });
  const end = async () => {
    fireEvent.press(await screen.findByRole('button', { name: place }));
    expect(dialog.mock.lastCall?.[0] ?? null).toBe(question);
    act(() => void dialog.mock.lastCall?.[2]?.[1]?.onPress?.());
  };
  await end();
  if (question) {
    await screen.findByText('Trop tard.');
    expect(onReturned).not.toHaveBeenCalled();
    reads(`
      Chez moi | Remettre en stock dans votre point relais — action immédiate, annulable 5 min. |
      Je le garde | Clôturer et devenir détenteur de l’exemplaire.`);
    await end();
  }
  await screen.findByText(told);
  expect(onReturned.mock.calls).toEqual(question ? [['l']] : []);
  expect(screen.queryByText('Retourner le livre') === null).toBe(!!question);
  expect(asked.filter((request) => /self-/.test(request))).toEqual(question ? [path, path] : []);
});

test('the head office and a member receive books too', async () => {
  interrupt((request) => {
    if (request === 'PATCH /api/borrows/l/return')
      return Response.json({ success: false, message: 'Trop tard.' });
    return request === 'GET /api/depots/directory'
      ? Response.json({ success: true, data: { items: directory } })
      : undefined;
  });
  await openScreen('Borrows', Sheet);
  for (const [name, body] of [
    ['Siège', { returnToType: 'org', returnToId: null }],
    ['Hery', { returnToType: 'member', returnToId: 'm' }],
  ] as const) {
    fireEvent.press(await screen.findByRole('radio', { name: `Sélectionner ${name}` }));
    fireEvent.press(screen.getByRole('button', { name: new RegExp(`— ${name}$`) }));
    await waitFor(() => expect(bodiesOf('PATCH').at(-1)).toEqual(body));
    await waitFor(() => expect(screen.getAllByRole('radio')[0]).toBeEnabled());
  }
  fireEvent.changeText(screen.getByLabelText('Rechercher un relais'), 'Zzz');
  screen.getByText('Aucun relais ne correspond à cette recherche.');
});

test('a relay is called, and written to about the book that comes back', async () => {
  const link = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  let isDown = false;
  interrupt((request) => {
    if (request !== 'GET /api/depots/directory') return undefined;
    return Response.json(
      isDown
        ? { success: false, message: 'Fermé pour travaux' }
        : { success: true, data: { items: directory } },
    );
  });
  const navigation = await openScreen('Borrows', Sheet);
  fireEvent.press(await screen.findByText('Appeler'));
  expect(link.mock.lastCall).toEqual(['tel:0340000097']);

  // The relays of the last opening stay of use while the service gives none.
  isDown = true;
  fireEvent.press(screen.getByRole('button', { name: 'Fermer la fenêtre' }));
  fireEvent.press(screen.getByText('Rendre'));
  await screen.findByText('Dernier annuaire en cache (Fermé pour travaux)');
  fireEvent.press(await screen.findByRole('button', { name: "Contacter L'école par message" }));
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'Conversation',
      params: {
        userUuid: 'e',
        prefillMessage: "Bonjour L'école, au sujet du retour du livre « Candide ». ",
      },
    }),
  );
});
