import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { tellChanged } from '../../../api/client/reloads';
import { livingBooks } from '../../../api/livingBooks';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { MyLivingBookScreen } from './MyLivingBookScreen';

const OWNER = { phone: '034 00 000 02' };
const button = (name: string) => screen.findByRole('button', { name });
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);

afterEach(() => jest.restoreAllMocks());

test('a refused answer is told, and can be given again', async () => {
  let isRefused = true;
  interrupt((request) =>
    isRefused && request.endsWith('/respond')
      ? Response.json({ success: false, message: 'Revenez demain.' })
      : undefined,
  );
  await openScreen('MyLivingBook', MyLivingBookScreen, OWNER);
  fireEvent.press(await button('Refuser la session'));
  await screen.findByText('Revenez demain.');
  expect(await button('Refuser la session')).toBeEnabled();
  isRefused = false;
  fireEvent.press(await button('Refuser la session'));
  await screen.findByText('Session annulée');
  await waitFor(() => expect(screen.queryByLabelText('Refuser la session')).toBeNull());
  expect(screen.queryByLabelText('Marquer comme terminée')).toBeNull();
});

test('a living book that nobody has booked is found', async () => {
  interrupt((request) =>
    request.includes('role=book') ? Response.json({ success: true, data: [] }) : undefined,
  );
  await openScreen('MyLivingBook', MyLivingBookScreen, OWNER);
  await screen.findByText('Sessions en tant que livre (0)');
  await button('Désactiver mon livre vivant');
});

test.each([
  [
    'the list of living books',
    undefined,
    /living-books\?/,
    /^Sessions en tant que lecteur \([1-9]/,
  ],
  ['the own one', OWNER, /living-books\/[^/?]+$/, /^Sessions en tant que livre \([1-9]/],
])('sessions show also when %s is refused', async (_, member, refused, sessions) => {
  let isRefused = true;
  interrupt((request) =>
    isRefused && refused.test(request)
      ? Response.json({ success: false }, { status: 500 })
      : undefined,
  );
  await openScreen('MyLivingBook', MyLivingBookScreen, member);
  await screen.findByText(sessions);
  expect(screen.queryByText("Vous n'avez pas encore de livre vivant")).toBeNull();
  isRefused = false;
  fireEvent.press(await button('Réessayer'));
  await waitFor(() => expect(screen.queryByText('Réessayer')).toBeNull());
});

test('who is no living book sees the sessions booked, also when the service refuses the other side', async () => {
  interrupt((request) =>
    request.includes('role=book') ? Response.json({ success: false }, { status: 404 }) : undefined,
  );
  const navigation = await openScreen('MyLivingBook', MyLivingBookScreen);
  await screen.findByText(/^Sessions en tant que lecteur \([1-9]/);
  screen.getByText('Sessions en tant que livre (0)');
  reads('Du bureau aux abeilles | Par Tsiry Rakotondrazaka | Confirmée');
  reads('15:00 | Visio — lien envoyé la veille | TS-7911');
  fireEvent.press(await button('Explorer le catalogue des livres vivants'));
  expect(navigation.getCurrentRoute()?.name).toBe('TeziSarime');
});

test('a text that is being written outlives a reload that fails, and a refusal', async () => {
  let isFailing = false;
  const asked = interrupt((request) => {
    if (request.startsWith('PATCH')) {
      return Response.json({ success: false, message: 'Titre déjà pris.' });
    }
    return isFailing && /living-books\/[^/]+$/.test(request)
      ? Response.json({ success: false }, { status: 500 })
      : undefined;
  });
  await openScreen('MyLivingBook', MyLivingBookScreen, {
    ...OWNER,
    params: { editUuid: '7b000000-0000-4000-8000-000000000001' },
  });
  await button('Enregistrer');
  type('Titre de votre livre vivant', 'Ma pirogue');
  isFailing = true;
  const { length } = asked;
  await act(async () => tellChanged('livingBooks'));
  await waitFor(() => expect(asked.slice(length).length).toBeGreaterThan(2));
  screen.getByDisplayValue('Ma pirogue');
  fireEvent.press(await button('Enregistrer'));
  await screen.findByText('Titre déjà pris.');
  expect(await button('Enregistrer')).toBeEnabled();
  screen.getByDisplayValue('Ma pirogue');
});

test('a request is confirmed, held and rated', async () => {
  // The sessions tell which living book is the member's own: no list of all is needed.
  interrupt((request) =>
    /living-books\?/.test(request) ? Response.json({ success: false }, { status: 500 }) : undefined,
  );
  await openScreen('MyLivingBook', MyLivingBookScreen, OWNER);
  await button('Désactiver mon livre vivant');
  await screen.findByText('Avec Njaka lit tout');
  reads(`Sessions en tant que livre (2) |
    Dix ans de pêche à Morondava | Avec Njaka lit tout | En attente`);
  reads(`15:00 | En personne — Bibliothèque d’Analakely |
    « J’écris une revue sur les métiers de la mer, et j’aimerais entendre les chants. »`);
  fireEvent.press(await button('Confirmer la session'));
  expect(screen.getByRole('button', { name: 'Refuser la session' })).toBeDisabled();
  await screen.findByText('Session confirmée');
  await waitFor(() => expect(screen.queryByLabelText('Confirmer la session')).toBeNull());
  fireEvent.press(await button('Marquer comme terminée'));
  await screen.findByText('Session terminée');
  fireEvent.press(await button('Noter cette session'));
  const send = await button('Envoyer ma note');
  expect(send).toBeDisabled();
  fireEvent.press(await button('5 étoiles'));
  fireEvent.press(await button('1 étoile'));
  type('Commentaire sur la session', ' Trop court ! ');
  fireEvent.press(await button('Envoyer ma note'));
  await screen.findByText('Merci pour votre note !');
  await waitFor(() => expect(screen.getAllByText('Noté')).toHaveLength(2));
  expect(bodiesOf('POST').at(-1)).toEqual({ rating: 1, comment: 'Trop court !' });
});

test('the living book is rewritten, closed and given hours, and a second edit knows the first', async () => {
  // The service may leave out the new state.
  const asked = interrupt((request, answer) =>
    request.endsWith('/toggle') ? answer().then(() => Response.json({ success: true })) : undefined,
  );
  await openScreen('MyLivingBook', MyLivingBookScreen, OWNER);
  const edit = 'Modifier mon livre vivant';
  fireEvent.press(await button(edit));
  await button('Enregistrer');
  type('Titre de votre livre vivant', ' Ma pirogue ');
  type('Tags de votre livre vivant', ' voyage , , pêche,');
  type('Description de votre livre vivant', ' Une vie en mer. ');
  type("URL d'une photo pour votre livre vivant", ' https://exemple.mg/mer.jpg ');
  fireEvent.press(await button('Enregistrer'));
  await screen.findByText('Livre vivant mis à jour');
  expect(bodiesOf('PATCH')).toEqual([
    {
      title: 'Ma pirogue',
      description: 'Une vie en mer.',
      tags: ['voyage', 'pêche'],
      photo_url: 'https://exemple.mg/mer.jpg',
    },
  ]);
  await waitFor(() => expect(screen.getAllByText('Ma pirogue').length).toBeGreaterThan(1));
  fireEvent.press(await button(edit));
  expect((await screen.findByLabelText('Tags de votre livre vivant')).props.value).toBe(
    'voyage, pêche',
  );
  fireEvent.press(await button('Annuler'));

  const before = asked.length;
  fireEvent.press(await button('Désactiver mon livre vivant'));
  await button('Activer mon livre vivant');
  await screen.findByText('Livre vivant désactivé');
  const toggled = () => asked.slice(before).filter((request) => request.endsWith('/toggle'));
  expect(toggled()).toHaveLength(1);
  fireEvent.press(await button('Activer mon livre vivant'));
  await button('Désactiver mon livre vivant');
  expect(toggled()).toHaveLength(2);

  fireEvent.press(await button('Ajouter un créneau'));
  await button('Ajouter le créneau');
  type('Jour du créneau', 'Lundi');
  type('Heure de fin du créneau', '15:30');
  fireEvent.press(await button('Ajouter le créneau'));
  await screen.findByText('Créneaux (3)');
  expect(screen.getByText('— → 15:30')).toBeTruthy();
  fireEvent.press(screen.getAllByRole('button', { name: 'Retirer ce créneau' }).at(-1)!);
  await screen.findByText('Créneaux (2)');
  expect(screen.queryByText('Lundi')).toBeNull();
});

test('a theme that holds a comma stays one theme', async () => {
  interrupt();
  await openScreen('MyLivingBook', MyLivingBookScreen, OWNER);
  await button('Modifier mon livre vivant');
  const { data: own } = await livingBooks.sessions('book', ['completed']);
  const text = { title: 'Au large', description: null, tags: ['mer, vent'], photo_url: null };
  await livingBooks.update(own![0]!.book_uuid, text);
  await screen.findAllByText('Au large');
  fireEvent.press(await button('Modifier mon livre vivant'));
  await button('Enregistrer');
  type('Titre de votre livre vivant', 'Au port');
  fireEvent.press(await button('Enregistrer'));
  await screen.findByText('Livre vivant mis à jour');
  expect(bodiesOf('PATCH').at(-1)).toEqual({ ...text, title: 'Au port' });
});

test('hours whose answer was lost are there to see; a double press closes the book once', async () => {
  const asked = interrupt((request, answer) =>
    /^POST .*\/slots$/.test(request) ? loseAnswer(answer) : undefined,
  );
  await openScreen('MyLivingBook', MyLivingBookScreen, OWNER);
  fireEvent.press(await button('Ajouter un créneau'));
  await button('Ajouter le créneau');
  type('Jour du créneau', ' Lundi ');
  type('Heure de début du créneau', '14:00');
  fireEvent.press(await button('Ajouter le créneau'));
  await screen.findByText(/^Erreur réseau\. Vérifiez/);
  fireEvent.press(await button('Annuler'));
  await screen.findByText('Créneaux (3)');
  expect(bodiesOf('POST').at(-1)).toEqual({ day: 'Lundi', time_start: '14:00', time_end: null });
  reads('Lundi | 14:00');

  const before = asked.length;
  const close = await button('Désactiver mon livre vivant');
  fireEvent.press(close);
  fireEvent.press(close);
  await button('Activer mon livre vivant');
  expect(asked.slice(before).filter((request) => request.endsWith('/toggle'))).toHaveLength(1);
});

test('who comes to create a living book learns once that this comes soon', async () => {
  const dialog = jest.spyOn(TeziAlert, 'show').mockReturnValue();
  const navigation = await openScreen('MyLivingBook', MyLivingBookScreen, {
    params: { openCreate: true },
  });
  await screen.findByText("Vous n'avez pas encore de livre vivant");
  await waitFor(() => expect(dialog).toHaveBeenCalledTimes(1));
  expect(navigation.getCurrentRoute()?.params).toEqual({ openCreate: undefined });
  act(() => navigation.navigate('TeziSarime'));
  act(() => navigation.goBack());
  expect(dialog).toHaveBeenCalledTimes(1);
});
