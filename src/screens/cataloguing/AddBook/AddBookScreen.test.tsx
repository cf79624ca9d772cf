import AsyncStorage from '@react-native-async-storage/async-storage';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { launchCameraAsync, launchImageLibraryAsync } from 'expo-image-picker';
import { Alert } from 'react-native';

import { books } from '../../../api/books';
import { copies } from '../../../api/copies';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { AddBookScreen } from './AddBookScreen';

const ADMIN = '034 00 000 05';
const DRAFT = 'tezi_addbook_draft';
const WALDEN = '9782999800014';
const PRESQUE_SONGES = '9782999800052';

const open = (params?: { mode?: 'manual'; isbn?: string }, phone = ADMIN) =>
  openScreen('AddBook', AddBookScreen, { params, phone });
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const field = (placeholder: string) => screen.findByPlaceholderText(placeholder);
const type = async (placeholder: string, text: string) =>
  fireEvent.changeText(await field(placeholder), text);
const ISBN = 'ex: 9782070360024';

// Without a size, it becomes the cover uncut.
const PHOTO = {
  canceled: false as const,
  assets: [{ uri: 'file:///photo.jpg', width: 0, height: 0 }],
};
const jpeg = () => new Response(new Uint8Array([0xff, 0xd8, 0xff]));

/** What the phone's own dialog offers. */
const choose = async (text: string) => {
  await waitFor(() => expect(Alert.alert).toHaveBeenCalled());
  const buttons = jest.mocked(Alert.alert).mock.lastCall?.[2];
  act(() => void buttons?.find((button) => button.text === text)?.onPress?.());
};

beforeEach(() => {
  jest.spyOn(Alert, 'alert').mockImplementation();
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('the latest ISBN alone fills in the form, and keeps nothing of the one before', async () => {
  let release = () => {};
  interrupt((request, answer) => {
    if (!request.endsWith(WALDEN)) return undefined;
    return new Promise((resolve) => {
      release = () => resolve(answer());
    });
  });
  await open({ mode: 'manual' });
  await type(ISBN, WALDEN);
  fireEvent(await field(ISBN), 'blur');
  screen.getByText('Recherche du livre…');
  expect(await field('Titre du livre')).toHaveProp('editable', false);

  await type(ISBN, PRESQUE_SONGES);
  fireEvent(await field(ISBN), 'blur');
  await screen.findByText('Livre trouvé — champs pré-remplis automatiquement.');
  await act(async () => release());
  expect(await field('Titre du livre')).toHaveProp('value', 'Presque-songes');

  await type("Nom de l'auteur", 'Rabearivelo');
  await type(ISBN, '9780000000000');
  fireEvent(await field(ISBN), 'blur');
  await screen.findByText(
    'ISBN introuvable (catalogue et bases externes). Saisie manuelle activée.',
  );
  expect(await field('Titre du livre')).toHaveProp('value', '');
  expect(await field("Nom de l'auteur")).toHaveProp('value', 'Rabearivelo');
});

test('what was corrected in a found book stays when its ISBN is left again', async () => {
  const asked = interrupt();
  await open({ mode: 'manual' });
  await type(ISBN, PRESQUE_SONGES);
  fireEvent(await field(ISBN), 'blur');
  await screen.findByText('Livre trouvé — champs pré-remplis automatiquement.');
  await type('Titre du livre', 'Presque-songes, édition bilingue');
  await act(async () => fireEvent(await field(ISBN), 'blur'));
  fireEvent.press(screen.getByRole('tab', { name: 'Mode ISBN' }));
  await press('Rechercher par ISBN');
  await screen.findByText(/^TROUVÉ VIA/);
  reads('TROUVÉ VIA OPEN_LIBRARY | Presque-songes | Jean-Joseph Rabearivelo · 1934 | 96 pages');
  expect(screen.queryByText(/^Déjà au catalogue/)).toBeNull();
  expect(await field('Titre du livre')).toHaveProp('value', 'Presque-songes, édition bilingue');
  expect(asked.filter((request) => request.endsWith(PRESQUE_SONGES))).toHaveLength(2);
  // Libraries name covers that they do not have.
  fireEvent(screen.UNSAFE_getByType(Image), 'error');
  await screen.findByText('Couverture indisponible');
  screen.getByRole('button', { name: 'Ajouter une photo de couverture' });
  // Not published under an ISBN that was typed afterwards and not looked up.
  await type(ISBN, WALDEN);
  expect(screen.queryByRole('button', { name: 'Publier le livre' })).toBeNull();
  fireEvent.press(screen.getByRole('tab', { name: 'Mode Manuel' }));
  expect(await field("Nom de l'auteur")).toHaveProp('value', '');
  await press("Passer à l'étape suivante");
  screen.getByText('Auteur obligatoire');
  await type(ISBN, PRESQUE_SONGES);
  expect(await field("Nom de l'auteur")).toHaveProp('value', 'Jean-Joseph Rabearivelo');
});

test('an unknown ISBN leads to the form, and a failed look-up does not', async () => {
  await open();
  await type(ISBN, '..');
  await press('Rechercher par ISBN');
  await screen.findByText('Erreur réseau');
  await type(ISBN, '9780000000000');
  await press('Rechercher par ISBN');
  await screen.findByText('Étape 1 sur 4');
  expect(await field(ISBN)).toHaveProp('value', '9780000000000');
});

test('a book written down by hand: steps, photo, copies, and no draft left', async () => {
  const asked = interrupt((request) => (request === 'GET blob:small' ? jpeg() : undefined));
  jest.mocked(launchCameraAsync).mockResolvedValue(PHOTO);
  const navigation = await open();
  await field(ISBN);
  act(() => navigation.dispatch(StackActions.replace('Home')));
  act(() => navigation.navigate('AddBook', { mode: 'manual' }));
  await press("Passer à l'étape suivante");
  screen.getByText('Titre obligatoire');
  await type('Titre du livre', 'Les Contes du lac Alaotra');
  await type('Sous-titre (optionnel)', 'Récits de pêcheurs');
  await type("Nom de l'auteur", 'Onja R.');
  expect(screen.queryByText('Titre obligatoire')).toBeNull();
  await press('Genre : Jeunesse');
  expect(screen.queryByPlaceholderText('Éditeur')).toBeNull();
  await press("Passer à l'étape suivante");
  await type('Éditeur', 'Tsipika');
  await type('2024', '1987 env.');
  await type('200', '96');
  await press('Langue : Malgache');
  await press('État du livre : Usé');
  await type('Résumé du livre…', 'Des voix au bord de l’eau.');
  await type('aventure, jeunesse, classique', 'lac, conte du soir');
  await press("Passer à l'étape suivante");

  await press('Ajouter une photo de couverture');
  await choose('Caméra');
  await press('Photo sélectionnée, appuyer pour changer');
  await press('Augmenter à 2');
  screen.getByText('2 exemplaires seront créés en une fois.');
  await press('Détenteur : siège Tezi Varandel');
  await press("Passer à l'étape suivante");
  reads('Exemplaires | 2 | Localisation | Siège Tezi Varandel');
  await press("Retour à l'étape précédente");
  await press('Détenteur : point relais');
  await press("Passer à l'étape suivante");
  screen.getByText('Veuillez choisir un point relais');
  reads("Bibliothèque de l'école d'Ivandry | Ivandry - Antananarivo");
  await press(/^Sélectionner le dépôt Bibliothèque/);
  await press("Passer à l'étape suivante");
  reads(`ISBN | — | Titre | Les Contes du lac Alaotra | Sous-titre | Récits de pêcheurs |
    Auteur | Onja R. | Genre | Jeunesse | Année | 1987 env. | Pages | 96 | Langue | Malgache |
    État | Usé | Résumé | Des voix au bord de l’eau. | Tags | lac, conte du soir |
    Couverture | Photo locale | Exemplaires | 2 | Localisation | Bibliothèque`);
  screen.getByText('Publier le livre (2 ex.)');
  // The page closes itself soon, on a busy machine before the next lines have looked at it.
  jest.useFakeTimers();
  await press('Publier le livre');
  await screen.findByText('Livre publié ! (2 exemplaires créés)');
  expect(screen.getByRole('button', { name: 'Publier le livre' })).toBeDisabled();
  expect(asked.filter((request) => request === 'POST /api/books')).toHaveLength(1);
  // The page closes by itself, and leaves alone what the member has gone on to.
  act(() => navigation.navigate('Map'));
  const names = () => navigation.getRootState()?.routes.map(({ name }) => name);
  await waitFor(() => expect(names()).toEqual(['Home', 'Map']));

  const { data: [book] = [] } = await books.list({ q: 'lac Alaotra' });
  expect(book).toMatchObject({ title: 'Les Contes du lac Alaotra', published_year: 1987 });
  expect((await books.get(book!.uuid)).data).toMatchObject({
    subtitle: 'Récits de pêcheurs',
    author: 'Onja R.',
    publisher: 'Tsipika',
    pages: 96,
    description: 'Des voix au bord de l’eau.',
    genre: 'Jeunesse',
    language: 'Malgache',
    tags: ['lac', 'conte du soir'],
  });
  expect(book?.cover_url).toMatch(/uploads/);
  const { data: added } = await copies.list(book!.uuid);
  const copy = { depot_name: expect.stringMatching(/^Bibliothèque/), condition_state: 'Usé' };
  expect(added).toMatchObject([copy, copy]);
  expect(await AsyncStorage.getItem(DRAFT)).toBeNull();
});

test('a title that the catalogue has gets more copies', async () => {
  // Administrators who are no relay members add books for others.
  await open(undefined, '034 00 000 06');
  const isbn = '9782000000013';
  await books.create({
    title: 'Angano',
    author: 'Anonyme',
    isbn,
    condition_state: 'Neuf',
    initial_copy_location_type: 'unknown',
    initial_copy_count: 1,
  });
  await type(ISBN, isbn);
  await press('Rechercher par ISBN');
  await screen.findByText(/^Ce livre existe déjà au catalogue/);
  reads('TROUVÉ VIA CATALOGUE | Angano | Anonyme | Déjà au catalogue — un nouvel exemplaire');
  screen.getByRole('button', { name: "Ajouter l'exemplaire" });
  await press('Augmenter à 2');
  await press('Détenteur : point relais');
  await press('Ajouter 2 exemplaires');
  await screen.findByText('Veuillez choisir un point relais');
  await press('Détenteur : membre relais');
  const own = "Par défaut, l'exemplaire sera attribué à vous (admin).";
  await screen.findByText(own);
  await press('Sélectionner le membre Bakoly Andrianjafy');
  expect(screen.queryByText(own)).toBeNull();
  let isRefused = true;
  interrupt((request) => {
    if (request === 'GET blob:small') return jpeg();
    if (request.endsWith('/cover')) return Response.json({ success: false, message: 'Illisible.' });
    return isRefused && request === 'POST /api/books'
      ? Response.json({ success: false, message: 'Catalogue fermé.' })
      : undefined;
  });
  await type("Nom de l'auteur", ' ');
  await press('Ajouter 2 exemplaires');
  await screen.findByText('Titre et auteur obligatoires');
  await type("Nom de l'auteur", 'Anonyme');

  jest.mocked(launchImageLibraryAsync).mockResolvedValue(PHOTO);
  await press('Ajouter une photo de couverture');
  await choose('Galerie');
  await screen.findByText('Photo sélectionnée — appuyer pour changer');
  await press('Ajouter 2 exemplaires');
  await screen.findByText('Catalogue fermé.');
  expect(bodiesOf('POST')).toMatchObject([
    {
      isbn,
      isbn_source: 'catalogue',
      initial_copy_location_type: 'member',
      initial_copy_holder_id: 12,
      initial_copy_count: 2,
    },
  ]);
  isRefused = false;
  await press('Ajouter 2 exemplaires');
  await screen.findByText("Livre publié, mais la couverture n'a pas été enregistrée : Illisible.");
  await screen.findByText('Exemplaire ajouté ! (2 ajouté, 3 au total)');
});

test('what was written is offered at the next opening, and kept until it is replaced', async () => {
  await open({ mode: 'manual' });
  await type(ISBN, PRESQUE_SONGES);
  await type("Nom de l'auteur", 'Dandouau');
  await type('Titre du livre', 'Angano');
  await press("Passer à l'étape suivante");
  await type('Résumé du livre…', 'Des contes.');
  await waitFor(async () => expect(await AsyncStorage.getItem(DRAFT)).toContain('Des contes.'));
  screen.unmount();

  await open();
  await choose('Non');
  await act(() => new Promise((resolve) => setTimeout(resolve, 1000)));
  screen.unmount();
  jest.mocked(Alert.alert).mockClear();

  await open();
  await choose('Reprendre');
  expect(jest.mocked(Alert.alert).mock.lastCall?.[1]).toBe(
    'Vous aviez commencé à ajouter «\u00a0Angano\u00a0».',
  );
  expect(await field('Titre du livre')).toHaveProp('value', 'Angano');
  expect(await field("Nom de l'auteur")).toHaveProp('value', 'Dandouau');
  expect(await field(ISBN)).toHaveProp('value', PRESQUE_SONGES);
  await press("Passer à l'étape suivante");
  expect(await field('Résumé du livre…')).toHaveProp('value', 'Des contes.');
  await type('Résumé du livre…', '');
  await press("Retour à l'étape précédente");
  await type(ISBN, '');
  await type("Nom de l'auteur", '');
  await type('Titre du livre', '');
  await waitFor(async () => expect(await AsyncStorage.getItem(DRAFT)).toBeNull());
});

test('an ISBN from an inventory is a book that was begun, but leaves no draft', async () => {
  const navigation = await openScreen('AddBook', AddBookScreen, {
    params: { mode: 'manual', isbn: WALDEN },
    phone: ADMIN,
    from: 'InventorySession',
  });
  expect(await field(ISBN)).toHaveProp('value', WALDEN);
  await press('Annuler et quitter');
  await choose('Quitter');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('InventorySession'));
  expect(await AsyncStorage.getItem(DRAFT)).toBeNull();
});

test('a relay member adds what they hold themselves', async () => {
  await open({ mode: 'manual', isbn: WALDEN }, '034 00 000 03');
  expect(await field(ISBN)).toHaveProp('value', WALDEN);
  await press('Rechercher par ISBN');
  await screen.findByText('Walden ou la vie dans les bois');
  const goOn = () => press("Passer à l'étape suivante");
  await goOn();
  expect(await field('Éditeur')).toHaveProp('value', 'Ticknor and Fields');
  await goOn();
  const own = await screen.findByRole('button', { name: /^Sélectionner le membre Voahirana/ });
  reads('Voahirana Razafimandimby | Relais | 034 00 000 03 · Ankorondrano - Antananarivo', own);
  await goOn();
  screen.getByText('Voahirana Razafimandimby');
  await press("Retour à l'étape précédente");
  await type('Rechercher par nom, téléphone, ville…', 'Zoé');
  await press('Rechercher un membre');
  await screen.findByText('Aucun membre trouvé.');
  await type('Rechercher par nom, téléphone, ville…', 'Bakoly');
  await press('Rechercher un membre');
  await press('Sélectionner le membre Bakoly Andrianjafy');
  expect(screen.queryByText(/^Voahirana/)).toBeNull();
  await goOn();
  reads(`Tags | nature, cabane | Couverture | Depuis ISBN |
    Exemplaires | 1 | Localisation | Bakoly Andrianjafy`);
  interrupt();
  await press('Publier le livre');
  await screen.findByText('Livre publié !');
  expect(bodiesOf('POST')).toMatchObject([
    {
      isbn: WALDEN,
      isbn_source: 'google_books',
      cover_external: expect.stringMatching(/^http/),
      published_year: 1854,
      pages: 352,
    },
  ]);
});

test('a photo does not take the place of the cover that a title has already', async () => {
  const data = {
    uuid: 'b1',
    existing: true,
    cover_missing: false,
    copies_added: 1,
    copies_total: 4,
  };
  const asked = interrupt((request) =>
    request === 'POST /api/books' ? Response.json({ success: true, data }) : undefined,
  );
  jest.mocked(launchImageLibraryAsync).mockResolvedValue(PHOTO);
  await openScreen('AddBook', AddBookScreen, { phone: ADMIN, from: 'Home' });
  await type(ISBN, ` ${WALDEN} `);
  await press('Rechercher par ISBN');
  await press('Annuler');
  expect(jest.mocked(Alert.alert).mock.lastCall?.[0]).toBe('Quitter sans sauvegarder ?');
  await press('Couverture récupérée via ISBN, appuyer pour remplacer');
  await choose('Galerie');
  await screen.findByText('Photo sélectionnée — appuyer pour changer');
  await press('Publier le livre');
  await screen.findByText('Exemplaire ajouté ! (1 ajouté, 4 au total)');
  expect(asked.filter((request) => request.endsWith('/cover'))).toEqual([]);
  expect(bodiesOf('POST').at(-1)).not.toHaveProperty('cover_external');
});
