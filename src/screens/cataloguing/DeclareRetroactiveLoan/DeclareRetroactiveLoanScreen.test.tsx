/*
 * Drives the whole declaration screen through its fields and buttons, in two long scenarios. The
 * first runs several ISBN searches and checks which values each one replaces, then submits; the
 * second has a cover upload and a declaration refused, then submits again. Within a test all steps
 * share one open screen, so each builds on the form left by those before it. Results are checked
 * on the screen, in the bodies sent and in the calls to a spied native alert.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { launchCameraAsync, launchImageLibraryAsync } from 'expo-image-picker';
import { Alert } from 'react-native';

import type { MainStackParams } from '../../../app/navigation/params';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { DeclareRetroactiveLoanScreen } from './DeclareRetroactiveLoanScreen';

// No picture can be made smaller here, and forms are Node's, which take files.
jest.mock('../../../platform/device/compressImage', () => ({
  compressImage: async (uri: string) => uri,
}));
jest.mock('../../../platform/device/filePart', () => ({
  filePart: async (_: object, name: string) =>
    new File([new Uint8Array([0xff, 0xd8, 0xff])], name, { type: 'image/jpeg' }),
}));

/**
 * Each ISBN leads to a different lookup: one not recognised, one whose record fills the form, one
 * already in the catalogue and one whose record lacks a publisher.
 */
const UNKNOWN = '9782000000006';
const ANNA = '9782999800083';
const IN_CATALOGUE = '9782999000018';
const PRESQUE_SONGES = '9782999800052';

/**
 * Fields are found by their placeholder, so "2024" in the steps below means the year field, not a
 * year being typed.
 */
const field = (placeholder: string) => screen.findByPlaceholderText(placeholder);
const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));
const type = async (placeholder: string, text: string) =>
  fireEvent.changeText(await field(placeholder), text);
const open = () =>
  openScreen('DeclareRetroactiveLoan', DeclareRetroactiveLoanScreen, { from: 'Borrows' });
const submit = () => press('Soumettre pour approbation');

/**
 * Both launchers get the same asset, and the button named by from decides which one is called.
 * Waiting for the delete button makes sure the photo is in the form before the next step.
 */
async function pickPhoto(from: string) {
  // Without a size, it becomes the cover uncut.
  const asset = { uri: 'blob:1', width: 0, height: 0 };
  jest.mocked(launchImageLibraryAsync).mockResolvedValue({ canceled: false, assets: [asset] });
  jest.mocked(launchCameraAsync).mockResolvedValue({ canceled: false, assets: [asset] });
  await press(from);
  await screen.findByRole('button', { name: 'Supprimer la photo' });
}

let alert: jest.SpiedFunction<typeof Alert.alert>;
// The empty implementation shows nothing and presses nothing, so a test that wants an alert button
// pressed has to call its onPress itself.
beforeEach(() => {
  alert = jest.spyOn(Alert, 'alert').mockImplementation();
});
// Also gives back console.warn, which the first test silences.
afterEach(() => jest.restoreAllMocks());

test('one ISBN fills the form; the next, unknown, leaves only what the member typed', async () => {
  // The scanner gets a function, which navigation warns of: that page is never stored.
  jest.spyOn(console, 'warn').mockImplementation();
  const navigation = await open();
  await type('Éditeur', 'Le Messager');
  // The search has to cope with the blanks around the ISBN.
  await type('ISBN (13 chiffres)', ` ${ANNA} `);
  await press('Rechercher');
  await screen.findByText('TROUVÉ VIA GOOGLE_BOOKS');
  screen.getByText('Léon Tolstoï · 1877');
  expect(await field('Titre du livre')).toHaveDisplayValue('Anna Karénine');
  screen.getByRole('button', { name: 'Supprimer la photo' });
  // Typed over the record's 1877, so from here on the year is the member's own.
  await type('2024', '1885');
  // A book found by one ISBN does not stay under another.
  await type('ISBN (13 chiffres)', `${ANNA}1`);
  expect(await field('Titre du livre')).toHaveDisplayValue('');

  await press('Scanner code-barres');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('IsbnScan'));
  const { onScanned } = navigation.getCurrentRoute()?.params as NonNullable<
    MainStackParams['IsbnScan']
  >;
  // Plays the scanner: hands an ISBN to the callback found in the route's params, then goes back.
  // The lookup is expected to start from that alone, with no press on the search button.
  act(() => {
    onScanned?.(UNKNOWN);
    navigation.goBack();
  });
  await screen.findByText(/^ISBN non reconnu. Saisie manuelle ci-dessous/);
  expect(await field('ISBN (13 chiffres)')).toHaveDisplayValue(UNKNOWN);
  // The title and the cover came from the record and are gone with it, while the typed 1885 stays.
  expect(await field('Titre du livre')).toHaveDisplayValue('');
  expect(await field('2024')).toHaveDisplayValue('1885');
  expect(screen.queryByRole('button', { name: 'Supprimer la photo' })).toBeNull();

  // Its record names no publisher.
  await type('Éditeur', 'Le Messager');
  await type('ISBN (13 chiffres)', PRESQUE_SONGES);
  await press('Rechercher');
  await screen.findByText(/^TROUVÉ VIA/);
  expect(await field('Éditeur')).toHaveDisplayValue('Le Messager');

  await type('ISBN (13 chiffres)', IN_CATALOGUE);
  await press('Rechercher');
  await screen.findByText(/^Ce livre existe déjà dans le catalogue/);
  reads('TROUVÉ VIA CATALOGUE | Les Misérables | Victor Hugo · 1862 | Ce livre existe déjà');
  // Leaving a filled form must raise the alert. As the spy presses no button, the screen stays
  // open and can still submit.
  act(() => navigation.goBack());
  expect(alert.mock.lastCall?.[0]).toBe('Quitter sans sauvegarder ?');
  interrupt();
  await submit();
  await waitFor(() => expect(alert.mock.lastCall?.[0]).toBe('Déclaration soumise'));
  // Only the listed fields are compared, but there must be exactly one body. The publisher shows
  // that a record which names one replaces what was typed, and the year is sent as a number.
  expect(bodiesOf('POST')).toMatchObject([
    {
      isbn: IN_CATALOGUE,
      publisher: 'Lacroix',
      publishedYear: 1862,
      coverPhotoUrl: expect.stringMatching(/^http/),
    },
  ]);
});

test('a refused photo does not hold the declaration up, a refused declaration loses nothing', async () => {
  // Steers both refusals: the first upload fails, and a declaration fails while the count is 1,
  // which holds for the first submit only. This relies on the cover being uploaded before the
  // declaration is sent.
  let uploads = 0;
  interrupt((request) => {
    if (request.endsWith('/cover-upload')) {
      uploads += 1;
      return uploads === 1 ? Response.json({ success: false }) : undefined;
    }
    if (uploads === 1 && request.endsWith('/retroactive-loan')) {
      return Response.json({ success: false, message: 'Trop de déclarations.' });
    }
  });
  // Gives the declarations in the order they were sent, the refused one included.
  const sent = () =>
    jest
      .mocked(fetch)
      .mock.calls.filter(([path]) => String(path).endsWith('/retroactive-loan'))
      .map(([, init]) => JSON.parse(String(init?.body)));

  const navigation = await open();
  // This input ends in the network error message, not in the one for an unknown ISBN. The field is
  // then emptied, which gives the null isbn in the body below.
  await type('ISBN (13 chiffres)', '..');
  await press('Rechercher');
  await screen.findByText('Erreur réseau. Saisie manuelle.');
  await type('ISBN (13 chiffres)', '');
  await type('Titre du livre', ' Les Hauteurs de Tana ');
  // A title without an author is not enough to submit.
  expect(screen.getByRole('button', { name: 'Soumettre pour approbation' })).toBeDisabled();
  await type('Auteur', 'Hary Rabe');
  // Not a usable year, so the body below is expected to carry null for it.
  await type('2024', 'vers 1950');
  await press('État : Usé');
  await pickPhoto('Choisir depuis la galerie');
  await press('Supprimer la photo');
  await pickPhoto('Prendre une photo');
  // Two photos were picked but the camera opened once, so the gallery button did not use it.
  expect(launchCameraAsync).toHaveBeenCalledTimes(1);
  await submit();
  // Both messages come from one submit: after the refused upload the declaration is still sent,
  // without a cover.
  await screen.findByText('Impossible de télécharger la couverture. Continuons sans.');
  await screen.findByText('Trop de déclarations.');
  expect(await field('Auteur')).toHaveDisplayValue('Hary Rabe');

  // Nothing is filled in again, so the cover address in the second body shows that the photo
  // outlived the refusal.
  await submit();
  await waitFor(() => expect(alert).toHaveBeenCalled());
  expect(alert.mock.lastCall?.[0]).toBe('Déclaration soumise');
  expect(await field('Titre du livre')).toHaveDisplayValue('');
  // The first body is compared whole: blanks around the title are trimmed and optional fields left
  // empty are null. For the second only the cover matters.
  expect(sent()).toEqual([
    {
      isbn: null,
      title: 'Les Hauteurs de Tana',
      author: 'Hary Rabe',
      publisher: null,
      publishedYear: null,
      coverPhotoUrl: null,
      originalLenderName: 'Miora Rasolofonirina',
      originalLenderContact: null,
      approximateLoanDate: null,
      expectedReturnDate: null,
      returnDestinationType: 'unknown',
      returnDestinationMemberId: null,
      returnDestinationDepotId: null,
      conditionState: 'Usé',
      conditionNotes: null,
    },
    expect.objectContaining({ coverPhotoUrl: expect.stringContaining('/uploads/') }),
  ]);
  // The alert's third argument is its list of buttons; calling the first one's handler is what
  // leads back to the screen named in from.
  act(() => alert.mock.lastCall?.[2]?.[0]?.onPress?.());
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Borrows'));
});
