import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { Alert, Modal } from 'react-native';

import { books } from '../../../api/books';
import { copies } from '../../../api/copies';
import { bodiesOf } from '../../../testing/bodiesOf';
import { layOut } from '../../../testing/drag';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { BookDetailScreen } from './BookDetailScreen';

jest.mock('expo-image-picker', () => ({
  requestMediaLibraryPermissionsAsync: async () => ({ granted: true }),
  launchImageLibraryAsync: async () => ({ assets: [{ uri: 'a.jpg', width: 400, height: 600 }] }),
}));
// Jest has no phone to read pictures from. Its forms are those of Node.js, which take a `File`.
jest.mock('../../../platform/device/filePart', () => ({
  bytesOf: async () => 90_000,
  filePart: async (_: object, name: string) =>
    new File([new Uint8Array([0xff, 0xd8, 0xff])], name, { type: 'image/jpeg' }),
}));
jest.mock('expo-image-manipulator', () => {
  const edits: Record<string, unknown> = {
    saveAsync: async () => ({ uri: 'cut.jpg', width: 400, height: 600 }),
    release: () => undefined,
  };
  edits.renderAsync = async () => edits;
  for (const name of ['rotate', 'crop', 'resize']) edits[name] = () => edits;
  return { SaveFormat: {}, ImageManipulator: { manipulate: () => edits } };
});

/** "Cyrano de Bergerac", which has one copy. */
const BOOK = 'b0000000-0000-4000-8000-000000000012';

const THREE_COPIES = 'b0000000-0000-4000-8000-000000000028';

const open = (bookUuid: string) =>
  openScreen('BookDetail', BookDetailScreen, {
    params: { bookUuid, adminMode: true },
    phone: '034 00 000 05',
  });
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);

afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('an administrator corrects a title, withdraws its only copy and brings it back', async () => {
  await open(BOOK);
  await press('Modifier les informations du livre');
  await waitFor(() =>
    reads(`
      Statut | Disponible | Disponibilité | Disponible | Exemplaires | 1 au total (1 dispo.) |
      Emprunts | 1 au total | Détenteur | Tahina Rakotomavo | ISBN | 978`),
  );
  const { data: known } = await books.get(BOOK);
  for (const [label, text] of [
    ['Titre', 'Cyrano de Bergerac'],
    ['Auteur', 'Edmond Rostand'],
    ['Genre', known?.genre],
    ['Résumé', known?.description ?? ''],
    ['Éditeur', known?.publisher],
    ['Année', String(known?.published_year)],
    ['Pages', String(known?.pages)],
    ['Langue', 'Français'],
    ['État', 'Bon état'],
    ['ISBN-13', known?.isbn],
  ] as const) {
    expect([label, screen.getByLabelText(label).props.value]).toEqual([label, text]);
  }
  type('Année', 'vers 1897');
  type('Pages', '');
  // The service refuses a title without a name: what was typed stays.
  type('Titre', '');
  await press('Enregistrer les modifications du livre');
  await waitFor(async () =>
    expect(await screen.findByLabelText('Enregistrer les modifications du livre')).toBeEnabled(),
  );
  interrupt();
  const words = [
    ['Titre', 'Cyrano'],
    ['Auteur', 'E. Rostand'],
    ['Genre', 'Poésie'],
    ['Résumé', 'Un nez.'],
    ['Éditeur', 'Fasquelle'],
    ['Langue', 'Autre'],
    ['État', 'Usé'],
  ] as const;
  words.forEach(([label, text]) => type(label, text));
  await press('Enregistrer les modifications du livre');
  await screen.findByText('Livre modifié');
  await screen.findByRole('header', { name: 'Cyrano' });
  expect(bodiesOf('PUT')).toEqual([
    {
      title: 'Cyrano',
      author: 'E. Rostand',
      genre: 'Poésie',
      description: 'Un nez.',
      language: 'Autre',
      publisher: 'Fasquelle',
      published_year: null,
      pages: '',
      condition_state: 'Usé',
    },
  ]);
  const { data: saved } = await books.get(BOOK);
  expect(saved?.published_year).toBeUndefined();
  expect(saved).toMatchObject({ title: 'Cyrano', author: 'E. Rostand', condition_state: 'Usé' });

  await press('Retirer le livre du catalogue');
  await press('Abîmé');
  type('Détails (optionnel)', '  Mouillé  ');
  await press('Confirmer le retrait du catalogue');
  await waitFor(() => expect(screen.queryByLabelText('Détails (optionnel)')).toBeNull());
  await screen.findByText('Motif du retrait');
  reads('Statut | Abîmé | Disponibilité | Disponible');
  reads('Motif du retrait | Mouillé | Réintégrer');
  expect(screen.queryByText('Contacter le détenteur')).toBeNull();
  await press('Réintégrer Cyrano');
  await screen.findByText('Modifier les informations');
  expect((await books.get(BOOK)).data?.withdrawal_status).toBeUndefined();
});

test('the next copy is not withdrawn with the reason of the one before', async () => {
  await open(THREE_COPIES);
  await screen.findByText('4 au total (3 dispo.)');
  reads(`
    Exemplaires | 4 au total (3 dispo.) | Emprunts | 3 au total |
    Détenteur | Relais d'Antsirabe | ISBN | 9782999000285`);
  await press('Retirer le livre du catalogue');
  const rows = await screen.findAllByRole('radio');
  const second = rows[1]!;
  expect(screen.getByRole('button', { name: /— choisissez un exemplaire$/ })).toBeDisabled();
  fireEvent.press(second);
  expect(second).toBeChecked();
  await press('Autre');
  type('Détails (optionnel)', 'Tombé dans le canal');
  const refusals = [Response.json({ success: false, message: 'Plus tard.' })];
  interrupt((request) => (request.endsWith('/withdraw') ? refusals.pop() : undefined));
  await press('Confirmer le retrait du catalogue');
  await screen.findByText('Plus tard.');
  expect(screen.getByLabelText('Détails (optionnel)')).toHaveDisplayValue('Tombé dans le canal');
  await press('Confirmer le retrait du catalogue');
  await screen.findByText(/^Exemplaire retiré/);
  const { data: list } = await copies.list(THREE_COPIES);
  const states = [undefined, 'withdrawn', undefined, undefined];
  expect(list?.map((copy) => copy.withdrawal_status)).toEqual(states);
  await press('Retirer le livre du catalogue');
  expect(await screen.findByLabelText('Détails (optionnel)')).toHaveDisplayValue('');
  expect(screen.getByRole('button', { name: 'Perdu' })).toBeSelected();
  await waitFor(() => expect(screen.getAllByRole('radio')).toHaveLength(rows.length - 1));
});

test('a new cover is sent as soon as it is chosen', async () => {
  const refusals = [Response.json({ success: false, message: 'Photo trop lourde.' })];
  const asked = interrupt((request) => (request.endsWith('/cover') ? refusals.pop() : undefined));
  const { data: before } = await books.get(THREE_COPIES);
  await open(THREE_COPIES);
  await press('Modifier les informations du livre');
  for (const told of ['Photo trop lourde.', 'Couverture mise à jour']) {
    await press('Changer la couverture');
    layOut(await screen.findByLabelText('Zone de recadrage de la photo'), 428);
    fireEvent.press(await screen.findByRole('button', { name: 'Utiliser', disabled: false }));
    await screen.findByText(told);
  }
  expect(asked).toContain(`POST /api/books/${THREE_COPIES}/cover`);
  const { data: now } = await books.get(THREE_COPIES);
  expect(now?.cover_url).not.toBe(before?.cover_url);
  const [cover] = screen.getAllByLabelText('Couverture de Marianna Sirca');
  await waitFor(() =>
    expect(within(cover!).UNSAFE_getByType(Image).props.source).toContain(now?.cover_url),
  );
});

test('Back and the cross ask before a changed title is lost', async () => {
  const asked = jest.spyOn(Alert, 'alert').mockReturnValue();
  await open(THREE_COPIES);
  await press('Modifier les informations du livre');
  type('Titre', 'Marianna');
  fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
  expect(asked).toHaveBeenCalledTimes(1);
  act(() => void asked.mock.lastCall?.[2]?.[0]?.onPress?.());
  await press('Fermer');
  expect(asked).toHaveBeenCalledTimes(2);
  expect(screen.getByLabelText('Titre')).toHaveDisplayValue('Marianna');
});

test('copies that are missing are asked for again when the page is back in front', async () => {
  let isDown = true;
  const asked = interrupt((request) =>
    isDown && request.includes('/copies') ? new Response('', { status: 502 }) : undefined,
  );
  jest.useFakeTimers();
  const navigation = await open(THREE_COPIES);
  const wait = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
  await press('Retirer le livre du catalogue');
  expect(screen.queryByText('Aucun exemplaire actif à retirer.')).toBeNull();
  await wait(5);
  act(() => navigation.navigate('About'));
  const { length } = asked;
  await wait(30);
  expect(asked).toHaveLength(length);
  isDown = false;
  act(() => navigation.goBack());
  await wait(1);
  await screen.findAllByRole('radio');
});
