import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert, Linking, Share } from 'react-native';

import { events, type Event } from '../../../api/events';
import { ProgressBar } from '../../../components/figures/ProgressBar';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { EventDetailScreen } from './EventDetailScreen';

const ADMIN = '034 00 000 05';
const uuidOf = (number: number) => `e0000000-0000-4000-8000-${String(number).padStart(12, '0')}`;
const [ONE_PLACE, WITH_PHOTOS, BY_TAHINA, PAST] = [2, 5, 8, 19].map(uuidOf) as [
  string,
  string,
  string,
  string,
];

const open = (uuid: string, phone?: string) =>
  openScreen('EventDetail', EventDetailScreen, { params: { uuid }, phone, from: 'Events' });
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
/** The pages of the gallery are as wide as the phone. */
const openGallery = () =>
  fireEvent(screen.UNSAFE_getByType(SkeletonBlock), 'layout', {
    nativeEvent: { layout: { width: 360 } },
  });
/** Presses the last button of the phone's own dialog. */
const agree = () =>
  jest
    .spyOn(Alert, 'alert')
    .mockImplementation((_title, _text, buttons) => buttons?.at(-1)?.onPress?.());

afterEach(() => jest.restoreAllMocks());

test('an event says when, where and on what terms, and its place is found on the map', async () => {
  const event: Event = {
    uuid: 'troc',
    title: 'Troc',
    date: '2090-06-15',
    time_start: '18:00:00',
    time_end: '20:30',
    location: 'Isoraka',
    location_url: 'geo:-18.9,47.5',
    is_free: 0,
    price: '5000 Ar',
    attendee_count: 1,
    max_attendees: 4,
    my_registration: 'cancelled',
    organizer_uuid: 'hanta',
    organizer_name: 'Hanta',
    organizer_phone: '034 00 000 91',
    contact_organizer: 'troc@exemple.mg',
    registration_deadline: '2090-06-10',
    cancellation_deadline_days: 3,
    allow_comments: 0,
    description: 'Apportez trois livres.',
    attendees: [{ uuid: 'soa', name: 'Soa Rabe' }],
  };
  const asked = interrupt((request) =>
    request === 'GET /api/events/troc' ? Response.json({ success: true, data: event }) : undefined,
  );
  const navigation = await open('troc');
  await screen.findByText('Troc');
  expect(screen.UNSAFE_getByType(ProgressBar).props.percent).toBe(25);
  reads(`jeudi 15 juin 2090 | 18:00 – 20:30 | Isoraka | Voir sur la carte | 5000 Ar |
    1/4 inscrit | Organisé par Hanta | Inscriptions jusqu'au samedi 10 juin 2090 |
    Désinscription possible jusqu'à 3 jours de l'événement | 3 places disponibles |
    À propos | Apportez trois livres. |
    Contacter l'organisateur | WhatsApp | Message | Contact : troc@exemple.mg |
    Participants (1) | S | Soa | S'inscrire à cet événement`);
  expect(asked.join()).not.toContain('/comments');

  await press(/^Avatar de Soa Rabe/);
  expect(navigation.getCurrentRoute()?.params).toEqual({ userUuid: 'soa' });
  act(() => navigation.goBack());
  await press('Contacter via WhatsApp');
  await screen.findByText('Aucun numéro WhatsApp disponible pour cet organisateur.');
  await press('Voir le lieu sur la carte');
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'Map',
    params: { focusLat: -18.9, focusLng: 47.5, focusLabel: 'Troc', focusSub: 'Isoraka' },
  });
});

test('an event without any details can be joined, and its place is searched for', async () => {
  const event: Event = { uuid: 'bal', title: 'Bal', date: '2090-06-15', location: 'Lac Anosy' };
  let success = false;
  interrupt((request) => {
    if (request === 'GET /api/events/bal') return Response.json({ success: true, data: event });
    return request.endsWith('/comments') ? Response.json({ success }) : undefined;
  });
  await open('bal');
  const again = await screen.findByRole('button', { name: 'Réessayer' });
  expect(screen.queryByText(/^Aucun commentaire/)).toBeNull();
  success = true;
  fireEvent.press(again);
  await screen.findByText('Aucun commentaire pour le moment. Soyez le premier !');
  reads(`Bal | jeudi 15 juin 2090 | Lac Anosy | Voir sur la carte | 0 inscrit |
    S'inscrire à cet événement | Commentaires | Publier |
    Aucun commentaire pour le moment. Soyez le premier !`);
  const link = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  await press('Voir le lieu sur la carte');
  expect(link.mock.lastCall?.[0]).toMatch(/\/search\?query=Lac%20Anosy$/);
});

test('photos are turned one by one, and taken away by administrators', async () => {
  agree();
  await open(WITH_PHOTOS, ADMIN);
  await screen.findByText('Administration');
  openGallery();
  expect(screen.getAllByText('5000 Ar')).toHaveLength(3);
  fireEvent.scroll(screen.getByText('Un coin pour les enfants'), {
    nativeEvent: { contentOffset: { x: 350 } },
  });
  screen.getByText('2 / 3', { includeHiddenElements: true });
  fireEvent.press(screen.getAllByRole('button', { name: 'Supprimer cette photo' })[1]!);
  await screen.findByText('Photo supprimée');
  await waitFor(() => expect(screen.queryByText('Un coin pour les enfants')).toBeNull());
  screen.getByText('2 / 2', { includeHiddenElements: true });
});

test('the last place is taken and given back', async () => {
  const question = agree();
  await open(ONE_PLACE);
  await screen.findByText('1 place disponible');
  screen.getByText("Désinscription possible jusqu'à la veille de l'événement");
  interrupt((request, answer) => (request.endsWith('/register') ? loseAnswer(answer) : undefined));
  await press(/^S'inscrire à « Atelier/);
  await screen.findByText('🎉 Inscription confirmée !');
  await screen.findByText('Vous êtes inscrit à cet événement');
  screen.getByText('0 place disponible');
  expect(screen.queryByText('Complet !')).toBeNull();
  await screen.findByText('Miora');

  await press(/^Se désinscrire de/);
  expect(question.mock.lastCall?.[0]).toBe('Se désinscrire ?');
  await screen.findByText('Désinscription effectuée');
  await screen.findByText('1 place disponible');
});

test('a place taken or given back shows before the page has loaded again', async () => {
  agree();
  await open(ONE_PLACE);
  await screen.findByText('1 place disponible');
  let [answerAll, register] = [() => {}, () => {}];
  const held = new Promise<void>((resolve) => (answerAll = resolve));
  const sent = new Promise<void>((resolve) => (register = resolve));
  interrupt((request, answer) => {
    if (request.startsWith('POST') && request.endsWith('/register')) return sent.then(answer);
    return request === `GET /api/events/${ONE_PLACE}` ? held.then(answer) : undefined;
  });
  await press(/^S'inscrire à/);
  expect(screen.getByRole('button', { name: /^S'inscrire à/ })).toBeDisabled();
  register();
  await screen.findByText('Vous êtes inscrit à cet événement');
  screen.getByText('0 place disponible');
  await press(/^Se désinscrire de/);
  await screen.findByText('1 place disponible');
  screen.getByRole('button', { name: /^S'inscrire à/ });
  await act(async () => answerAll());
});

test('who comes too late for the last place learns why, and sees that it is gone', async () => {
  interrupt(async (request, answer) => {
    if (request !== `POST /api/events/${ONE_PLACE}/register`) return answer();
    const full: Partial<Event> = { max_attendees: 7 };
    const { data } = await events.get(ONE_PLACE);
    jest.spyOn(events, 'get').mockResolvedValue({ success: true, data: { ...data!, ...full } });
    return Response.json({ success: false, message: 'Plus de place.' });
  });
  await open(ONE_PLACE);
  await press(/^S'inscrire à/);
  await screen.findByText('Plus de place.');
  await screen.findByText('Événement complet — toutes les places sont prises.');
});

test('the organiser is reached at a local number, and in the app', async () => {
  const link = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  const navigation = await open(BY_TAHINA);
  await screen.findByText(/^Organisé par Tahina/);
  openGallery();
  screen.getByText('GRATUIT');
  expect(screen.queryByRole('button', { name: 'Supprimer cette photo' })).toBeNull();
  await press('Contacter via WhatsApp');
  expect(link.mock.lastCall?.[0]).toMatch(/\/261340000002\?text=Bonjour%2C%20je.*Troc/);
  const { data } = await events.get(BY_TAHINA);
  await press('Voir le lieu sur la carte');
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'Map',
    params: { focusLat: data!.latitude, focusLng: data!.longitude },
  });
  act(() => navigation.goBack());
  await press('Envoyer un message privé');
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'Conversation',
    params: {
      userName: 'Tahina Rakotomavo',
      context: 'event',
      prefillMessage: `Bonjour, je vous contacte au sujet de l'événement « Troc de bandes dessinées » (${BY_TAHINA})`,
    },
  });
});

test('organisers are not offered to write to themselves, nor is anybody once the event is over', async () => {
  await open(BY_TAHINA, '034 00 000 02');
  await screen.findByText(/^Organisé par Tahina/);
  expect(screen.queryByText("Contacter l'organisateur")).toBeNull();
  screen.unmount();

  await open(PAST);
  await screen.findByText('Cet événement est passé — contact indisponible.');
  expect(screen.getByRole('button', { name: /^Message indisponible/ })).toBeDisabled();
  expect(screen.getByRole('button', { name: /^Contact WhatsApp indisponible/ })).toBeDisabled();
  expect(screen.queryByText('Administration')).toBeNull();
  screen.getByLabelText('Partagez vos impressions…');
});

test('of an event that is over, administrators still get the list of who came', async () => {
  const share = jest.spyOn(Share, 'share').mockResolvedValue({ action: 'sharedAction' });
  const navigation = await open(PAST, ADMIN);
  await screen.findByText('Passé');
  await press(/^Modifier l'événement « ./);
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'EventForm',
    params: { event: { uuid: PAST } },
  });
  act(() => navigation.goBack());
  await press('Ajouter des photos à l’événement');
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'EventForm',
    params: { event: { uuid: PAST }, addPhotos: true },
  });
  act(() => navigation.goBack());
  expect(screen.queryByRole('button', { name: /^S'inscrire/ })).toBeNull();
  await press('Exporter la liste des inscrits en CSV');
  await waitFor(() => expect(share).toHaveBeenCalled());
  expect(share.mock.lastCall?.[0]).toMatchObject({
    title: expect.stringMatching(/^Participants — /),
    message: expect.stringMatching(/^"Nom","Téléphone"/),
  });

  // The list does not open over a page to which the administrator has gone on.
  const answered: Promise<unknown>[] = [];
  interrupt((request, answer) => {
    if (!request.endsWith('/export')) return undefined;
    const reply = answer();
    answered.push(reply);
    return reply;
  });
  await press('Exporter la liste des inscrits en CSV');
  act(() => navigation.navigate('Map'));
  await waitFor(() => expect(answered).toHaveLength(1));
  await act(() => answered[0]);
  expect(share).toHaveBeenCalledTimes(1);
});

test('a comment survives Back, and is published and deleted by its author alone', async () => {
  const navigation = await open(ONE_PLACE);
  await screen.findByText('J’apporte de la colle et deux presses.');
  reads('Tahina Rakotomavo | Il y a 9 h | J’apporte de la colle et deux presses.');
  expect(screen.queryByRole('button', { name: 'Supprimer mon commentaire' })).toBeNull();
  const portraits = screen.getAllByRole('button', { name: /^Avatar de Tahina Rakotomavo/ });
  fireEvent.press(portraits.at(-1)!);
  expect(navigation.getCurrentRoute()?.name).toBe('UserProfile');
  act(() => navigation.goBack());
  fireEvent.changeText(screen.getByLabelText('Partagez vos impressions…'), '   ');
  expect(screen.getByRole('button', { name: 'Publier le commentaire' })).toBeDisabled();
  fireEvent.changeText(screen.getByLabelText('Partagez vos impressions…'), ' À demain ');
  act(() => navigation.goBack());
  act(() => navigation.navigate('EventDetail', { uuid: ONE_PLACE }));
  const field = await screen.findByDisplayValue(' À demain ');
  await press('Publier le commentaire');
  await screen.findByText('À demain');
  expect(field.props.value).toBe('');
  screen.getByText('Commentaires (2)');
  await press('Supprimer mon commentaire');
  await screen.findByText('Commentaires (1)');
  screen.getByText('J’apporte de la colle et deux presses.');
  expect((await events.comments(ONE_PLACE)).data).toHaveLength(1);
});

test('a comment on its way waits in the closed field for whoever comes back', async () => {
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => (arrive = resolve));
  interrupt((request, answer) =>
    request.endsWith('/comments') && request.startsWith('POST') ? arrival.then(answer) : undefined,
  );
  const navigation = await open(ONE_PLACE);
  fireEvent.changeText(await screen.findByLabelText('Partagez vos impressions…'), 'À demain');
  await press('Publier le commentaire');
  act(() => navigation.goBack());
  act(() => navigation.navigate('EventDetail', { uuid: ONE_PLACE }));
  const field = await screen.findByDisplayValue('À demain');
  expect(field).toHaveProp('editable', false);
  expect(screen.getByRole('button', { name: 'Publier le commentaire' })).toBeDisabled();
  arrive();
  await waitFor(() => expect(field).toHaveProp('value', ''));
  expect(field).toHaveProp('editable', true);
});

test('a refused comment stays in its field; one whose answer was lost counts as published', async () => {
  let isRefused = true;
  interrupt((request, answer) => {
    if (!request.startsWith('POST') || !request.endsWith('/comments')) return undefined;
    return isRefused
      ? Response.json({ success: false, message: 'Pas maintenant.' })
      : loseAnswer(answer);
  });
  await open(ONE_PLACE);
  const field = await screen.findByLabelText('Partagez vos impressions…');
  fireEvent.changeText(field, 'À demain');
  await press('Publier le commentaire');
  await screen.findByText('Pas maintenant.');
  await waitFor(() => expect(field).toHaveProp('editable', true));
  expect(field).toHaveProp('value', 'À demain');
  isRefused = false;
  await press('Publier le commentaire');
  await screen.findByText('Commentaire publié.');
  await waitFor(() => expect(field.props.value).toBe(''));
  await screen.findByText('Commentaires (2)');
});
