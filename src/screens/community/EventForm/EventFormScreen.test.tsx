import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { launchImageLibraryAsync } from 'expo-image-picker';
import { Alert } from 'react-native';

import { events } from '../../../api/events';
import { TeziAlert, type TeziAlertDescription } from '../../../feedback/TeziAlert';
import { compressImage } from '../../../platform/device/compressImage';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { calendarDay } from '../../../utils/dates';
import { fieldsOf, inputOf } from './eventForm';
import { EventFormScreen } from './EventFormScreen';

const mockPermission = { granted: true };
jest.mock('expo-image-picker', () => ({
  requestMediaLibraryPermissionsAsync: async () => mockPermission,
  launchImageLibraryAsync: jest.fn(),
}));
jest.mock('../../../platform/device/compressImage', () => ({
  compressImage: jest.fn(async (uri: string) => uri),
}));
jest.mock('@react-native-community/datetimepicker', () => 'DateTimePicker');

const ADMIN = '034 00 000 05';
const uuid = 'e0000000-0000-4000-8000-000000000002';
const ON_TWO_DAYS = 'e0000000-0000-4000-8000-000000000005';
const PAST = 'e0000000-0000-4000-8000-000000000021';
const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.press(await button(name));
const type = async (label: RegExp, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text);
const choose = async (label: RegExp, date: Date) => {
  await press(label);
  void act(() => screen.UNSAFE_getByType('DateTimePicker' as never).props.onValueChange({}, date));
  // The one for times stays open.
  if (screen.UNSAFE_queryByType('DateTimePicker' as never)) await press(label);
};
const coming = async () => (await events.list({ status: 'upcoming', limit: 50 })).data!;

afterEach(() => jest.restoreAllMocks());

test('refused photos leave the event created once; the next press sends them again', async () => {
  let isRefused = true;
  const asked = interrupt((request) => {
    if (request.startsWith('GET blob:')) return new Response(new Uint8Array([0xff, 0xd8, 0xff]));
    if (!isRefused || !request.endsWith('/photos')) return undefined;
    isRefused = false;
    return new Response('', { status: 413 });
  });
  const navigation = await openScreen('EventForm', EventFormScreen, {
    phone: ADMIN,
    from: 'Events',
  });
  expect(await screen.findByRole('tab', { name: 'Onglet Photos' })).toBeDisabled();
  await press("Publier l'événement");
  await screen.findByText('Le titre est obligatoire');
  await type(/^TITRE/, ' Nuit blanche ');
  await type(/^LIEU/, 'Isoraka');
  // The phone's picker lets dates of the past through.
  await choose(/^DATE DÉBUT/, new Date(2020, 0, 1));

  jest.mocked(launchImageLibraryAsync).mockResolvedValue({
    canceled: false,
    assets: ['blob:0', 'blob:1', 'blob:2'].map((uri) => ({ uri, width: 1, height: 1 })),
  });
  fireEvent.press(screen.getByRole('tab', { name: 'Onglet Photos' }));
  await press('Ajouter des photos');
  await screen.findByText('Photos (3)');
  fireEvent.press(screen.getAllByRole('button', { name: 'Retirer cette photo' })[0]!);
  screen.getByText('Couverture');
  fireEvent.changeText((await screen.findAllByPlaceholderText('Légende (optionnel)'))[1]!, 'Deux');
  await press("Publier l'événement");
  await screen.findByText('Fichier trop volumineux (max 2 Mo).');
  screen.getByText('Photos (2)');

  await press("Publier l'événement");
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Events'));
  expect(asked.filter((request) => request === 'POST /api/events')).toHaveLength(1);
  const created = (await coming()).filter(({ title }) => title === 'Nuit blanche');
  expect(created).toMatchObject([{ date: calendarDay(Date.now()), photo_count: 2 }]);
  const { photos } = (await events.get(created[0]!.uuid)).data!;
  expect(photos?.map(({ caption }) => caption)).toEqual(['', 'Deux']);
});

test('photos that are sent again leave the place to which a colleague has moved the event', async () => {
  let isRefused = true;
  interrupt((request) => {
    if (request.startsWith('GET blob:')) return new Response(new Uint8Array([0xff, 0xd8, 0xff]));
    if (!isRefused || !request.endsWith('/photos')) return undefined;
    isRefused = false;
    return new Response('', { status: 413 });
  });
  const navigation = await openScreen('EventForm', EventFormScreen, {
    phone: ADMIN,
    from: 'EventDetail',
    params: { event: { uuid } as { uuid: string } },
  });
  await type(/^TITRE/, 'Reliure');
  const { data: event } = await events.get(uuid);
  await events.update(uuid, {
    before: event!,
    typed: { ...inputOf(fieldsOf(event!)), location: 'Isoraka' },
    fieldsOf: (known) => inputOf(fieldsOf(known)),
  });
  jest.mocked(launchImageLibraryAsync).mockResolvedValue({
    canceled: false,
    assets: [{ uri: 'blob:1', width: 1, height: 1 }],
  });
  fireEvent.press(screen.getByRole('tab', { name: 'Onglet Photos' }));
  await press('Ajouter des photos');
  await screen.findByText('Photos (1)');
  await press('Enregistrer les modifications');
  await screen.findByText('Fichier trop volumineux (max 2 Mo).');
  await press('Enregistrer les modifications');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('EventDetail'));
  expect((await events.get(uuid)).data).toMatchObject({ title: 'Reliure', location: 'Isoraka' });
});

test('photos of a past event are awaited, and after a lost answer nobody is led to send them twice', async () => {
  const asked = interrupt((request, answer) => {
    if (request.startsWith('GET blob:')) return new Response(new Uint8Array([0xff, 0xd8, 0xff]));
    return request.endsWith('/photos') ? loseAnswer(answer) : undefined;
  });
  const navigation = await openScreen('EventForm', EventFormScreen, {
    phone: ADMIN,
    from: 'EventDetail',
    params: { event: { uuid: PAST } as { uuid: string }, addPhotos: true },
  });
  const { data: before } = await events.get(PAST);
  jest.mocked(launchImageLibraryAsync).mockResolvedValue({
    canceled: false,
    assets: [{ uri: 'blob:1', width: 1, height: 1 }],
  });
  let finish: (uri: string) => void = () => undefined;
  jest.mocked(compressImage).mockReturnValueOnce(new Promise((resolve) => (finish = resolve)));
  const dialog = jest.spyOn(TeziAlert, 'show').mockReturnValue();
  mockPermission.granted = false;
  await press('Ajouter des photos');
  await waitFor(() => expect(dialog.mock.lastCall?.[0]).toBe('Permission refusée'));
  mockPermission.granted = true;
  await press('Ajouter des photos');
  expect(await button(/^Enregistrer les modifications — chargement/)).toBeDisabled();
  act(() => finish('blob:1'));
  await press('Enregistrer les modifications');
  await screen.findByText(/^Erreur réseau\. Vérifiez/);
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('EventDetail'));
  expect(asked.filter((request) => request.endsWith('/photos'))).toHaveLength(1);
  // The new photo does not take the place of the cover.
  const { cover_photo, photo_count } = (await events.get(PAST)).data!;
  expect([cover_photo, photo_count]).toEqual([before!.photos![0]!.url, 2]);
});

test('when the answer is lost, the member is asked to look, and the form keeps its texts', async () => {
  interrupt((request, answer) => (request === 'POST /api/events' ? loseAnswer(answer) : undefined));
  await openScreen('EventForm', EventFormScreen, { phone: ADMIN, from: 'Events' });
  const evening = new Date(2090, 5, 15, 21, 30);
  const dayAfter = new Date(2090, 5, 16, 2, 5);
  await type(/^TITRE/, 'Nuit blanche');
  await type(/^DESCRIPTION/, 'Jusqu’à l’aube');
  await choose(/^DATE DÉBUT/, evening);
  await choose(/^DATE FIN/, dayAfter);
  await choose(/^HEURE DÉBUT/, evening);
  await choose(/^HEURE FIN/, dayAfter);
  await type(/^LIEU/, 'Isoraka');
  await type(/^LIEN MAPS/, 'geo:-18.9,47.5');
  await type(/^PLACES MAX/, '50');
  await type(/^CONTACT/, ' Miora ');
  fireEvent.press(screen.getByRole('switch', { name: 'Autoriser les commentaires' }));
  await press('Événement payant');
  await type(/^Tarif$/, '5000 Ar');
  await choose(/^DATE LIMITE/, evening);
  await type(/^DÉSINSCRIPTION/, '3');
  await press('Récurrence : Mensuel');
  await choose(/^FIN DE RÉCURRENCE/, dayAfter);
  await press("Publier l'événement");
  await screen.findByText(/^Erreur réseau\. Vérifiez/);
  expect(bodiesOf('POST').slice(-1)).toEqual([
    {
      title: 'Nuit blanche',
      description: 'Jusqu’à l’aube',
      date: '2090-06-15',
      date_end: '2090-06-16',
      time_start: '21:30',
      time_end: '02:05',
      location: 'Isoraka',
      location_url: 'geo:-18.9,47.5',
      max_attendees: 50,
      recurrence: 'monthly',
      recurrence_end: '2090-06-16',
      contact_organizer: 'Miora',
      allow_comments: false,
      is_free: false,
      price: '5000 Ar',
      registration_deadline: '2090-06-15',
      cancellation_deadline_days: 3,
    },
  ]);
  screen.getByDisplayValue('Nuit blanche');
  const question = jest.spyOn(Alert, 'alert').mockReturnValue();
  await press('Retour');
  expect(question.mock.lastCall?.[0]).toBe('Quitter sans sauvegarder ?');
});

test('an event is changed from what it is now, and takes the point that the map hands back', async () => {
  const navigation = await openScreen('EventForm', EventFormScreen, {
    phone: ADMIN,
    from: 'EventDetail',
    params: { event: { uuid: ON_TWO_DAYS, title: 'Ce que la page montrait' } as { uuid: string } },
  });
  await screen.findByDisplayValue(/^Deux jours/);
  await press('Ouvrir la carte pour fixer le lieu');
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'LocationPicker',
    params: { returnScreen: 'EventForm', returnParams: { event: { uuid: ON_TWO_DAYS } } },
  });
  act(() => navigation.goBack());
  await type(/^LIEU/, '');
  fireEvent.press(screen.getAllByRole('button', { name: 'Effacer la date' })[1]!);
  const price = { is_free: false, price: '2000 Ar' };
  const { data: event } = await events.get(ON_TWO_DAYS);
  expect(event?.date_end).toBeTruthy();
  // A colleague's change, made while the form is open.
  await events.update(ON_TWO_DAYS, {
    before: event!,
    typed: { ...inputOf(fieldsOf(event!)), ...price },
    fieldsOf: (known) => inputOf(fieldsOf(known)),
  });
  const point = { pickedLat: -18.9123456, pickedLng: 47.5 };
  act(() => navigation.dispatch(CommonActions.navigate('EventForm', point, { merge: true })));
  await screen.findByText('Position enregistrée sur la carte.');
  await screen.findByDisplayValue('Position : -18.91235, 47.50000');
  // A place that was named keeps its name.
  await type(/^LIEU/, 'Isoraka');
  const nearby = { pickedLat: -18.9, pickedLng: 47.5 };
  act(() => navigation.dispatch(CommonActions.navigate('EventForm', nearby, { merge: true })));
  await screen.findByDisplayValue(/mlat=-18\.9&/);
  await press('Enregistrer les modifications');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('EventDetail'));
  const { data: saved } = await events.get(ON_TWO_DAYS);
  expect(saved?.date_end).toBeFalsy();
  expect(saved).toMatchObject({
    title: 'Deux jours pour les livres voyageurs',
    location: 'Isoraka',
    location_url: expect.stringMatching(/mlat=-18.9&mlon=47.5#map=17\/-18.9\/47.5$/),
    max_attendees: 60,
    ...price,
  });
});

test('a deleted event takes its page along', async () => {
  const question = jest.spyOn(TeziAlert, 'show').mockReturnValue();
  const navigation = await openScreen('EventForm', EventFormScreen, { phone: ADMIN });
  await screen.findByText('Nouvel événement');
  act(() =>
    navigation.reset({
      index: 2,
      routes: [
        { name: 'Events' },
        { name: 'EventDetail', params: { uuid } },
        { name: 'EventForm', params: { event: { uuid } as { uuid: string } } },
      ],
    }),
  );
  await press('Supprimer définitivement cet événement');
  const { message, buttons } = question.mock.lastCall![0] as unknown as TeziAlertDescription;
  expect(message).toMatch(/supprimer « Atelier reliure.* » \?/);
  act(() => void buttons!.at(-1)!.onPress!());
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Events'));
  expect((await events.get(uuid)).success).toBe(false);
});

test('a member who is no administrator lands on the first page', async () => {
  const navigation = await openScreen('EventForm', EventFormScreen);
  await waitFor(() => expect(navigation.isReady()).toBe(true));
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('MainTabs'));
});
