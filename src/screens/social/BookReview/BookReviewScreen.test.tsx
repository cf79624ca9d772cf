import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { launchImageLibraryAsync, requestMediaLibraryPermissionsAsync } from 'expo-image-picker';
import { Alert, Image } from 'react-native';

import { auth } from '../../../api/auth';
import { queryClient } from '../../../api/client/queryClient';
import { getRefreshToken, storeTokens } from '../../../api/client/session';
import { reviews, type Review } from '../../../api/reviews';
import type { RootParams } from '../../../app/navigation/params';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { BookReviewScreen } from './BookReviewScreen';
import { bookOf, formOf, reviewText } from './reviewForm';

const mockCrop = jest.fn();
jest.mock('expo-image-manipulator', () => {
  const image: Record<string, unknown> = {
    crop: (box: object) => (mockCrop(box), image),
    resize: () => image,
    renderAsync: async () => image,
    saveAsync: async () => ({ uri: 'blob:cut', width: 600, height: 800 }),
    release: () => undefined,
  };
  return { SaveFormat: {}, ImageManipulator: { manipulate: () => image } };
});

const READER = '034 00 000 01';
const WRITER = '034 00 000 04';
/** The writer's review of a book that is not in the catalogue. */
const uuid = '40000000-0000-4000-8000-000000009001';
const BODY = 'Un livre que je relirai, et que je prêterai à tous mes voisins.';

const open = async (params: RootParams['BookReview'], phone: string) => {
  const navigation = await openScreen('BookReview', BookReviewScreen, {
    params,
    phone,
    from: 'Reviews',
  });
  return () => navigation.getCurrentRoute()?.name;
};
const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.press(await button(name));
const type = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text);
const write = async (title: string) => {
  await type('Titre de votre revue (obligatoire)', title);
  await type('Votre revue (obligatoire)', BODY);
};
const newest = async () => (await reviews.list({ limit: 20, page: 1 })).data!;

afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('a review whose answer was lost is published once, and the page closes itself', async () => {
  let isCut = true;
  const asked = interrupt((request, answer) => {
    if (request !== 'POST /api/reviews' || !isCut) return undefined;
    isCut = false;
    return loseAnswer(answer);
  });
  const page = await open({ book: null }, WRITER);
  fireEvent.press(await screen.findByRole('tab', { name: 'Mode Catalogue' }));
  await screen.findByText(/ouvrez sa fiche depuis le catalogue/);
  fireEvent.press(screen.getByRole('tab', { name: 'Mode Hors catalogue' }));
  await write('Relu');
  expect(await button('Publier la revue')).toBeDisabled();
  await type('Titre du livre *', 'Une île');
  await press('Attribuer 5 étoiles');
  screen.getByText('Excellent');
  await press('Attribuer 5 étoiles');
  expect(screen.queryByText('Excellent')).toBeNull();
  await press('Attribuer 3 étoiles');
  const stars = screen.getByLabelText('Note : 3 sur 5');
  for (const actionName of ['increment', 'increment', 'decrement'])
    fireEvent(stars, 'accessibilityAction', { nativeEvent: { actionName } });
  screen.getByText('Bien');
  await type('Votre revue (obligatoire)', 'Un peu court');
  screen.getByText('12/30 min');
  expect(await button('Publier la revue')).toBeDisabled();
  await type('Votre revue (obligatoire)', BODY);
  // The page closes itself soon, on a busy machine before the next lines have looked at it.
  jest.useFakeTimers();
  await press('Publier la revue');
  await screen.findByText('Revue publiée !');
  expect(await button('Publier la revue')).toBeDisabled();
  const written = (await newest()).filter(({ title }) => title === 'Relu');
  expect(written).toMatchObject([{ ext_title: 'Une île', rating: 4 }]);
  expect(written[0]).not.toHaveProperty('ext_genre');
  expect(asked.filter((request) => request.startsWith('POST /api/reviews'))).toHaveLength(1);
  await waitFor(() => expect(page()).toBe('Reviews'));
});

test('a cover is cut out of a photo and sent with the review, however long that was written', async () => {
  jest.mocked(launchImageLibraryAsync).mockResolvedValue({
    canceled: false,
    assets: [{ uri: 'file:///photo.jpg', width: 1200, height: 1600 }],
  });
  interrupt((request) =>
    request === 'GET blob:cut' ? new Response(new Uint8Array([0xff, 0xd8, 0xff])) : undefined,
  );
  await open(undefined, WRITER);
  jest
    .mocked(requestMediaLibraryPermissionsAsync)
    .mockResolvedValueOnce({ granted: false } as never);
  await press('Ajouter une photo de couverture');
  await screen.findByText('Accès à la galerie refusé');
  // A photo that can't be measured is taken as it is.
  jest
    .spyOn(Image, 'getSize')
    .mockImplementation((_uri, _done, fail) => fail?.(new Error('unreadable')) as never);
  jest.mocked(launchImageLibraryAsync).mockResolvedValueOnce({
    canceled: false,
    assets: [{ uri: 'file:///odd.jpg', width: 0, height: 0 }],
  });
  await press('Ajouter une photo de couverture');
  await screen.findByText('Photo sélectionnée');
  await press('Retirer la photo');

  await press('Ajouter une photo de couverture');
  const area = await screen.findByLabelText('Zone de recadrage de la photo');
  expect(await button('Utiliser')).toBeDisabled();
  fireEvent(area, 'layout', { nativeEvent: { layout: { width: 328, height: 428 } } });
  await press('Utiliser');
  await screen.findByText('Photo sélectionnée');
  expect(mockCrop).toHaveBeenCalledWith({ originX: 60, originY: 80, width: 1080, height: 1440 });

  await type('Titre du livre *', 'Une île');
  await press('Genre sélectionné : aucun');
  await press('Sélectionner le genre Poésie');
  await write('Avec sa couverture');
  await storeTokens('expired', (await getRefreshToken())!);
  await press('Publier la revue');
  await screen.findByText('Revue publiée !');
  expect((await newest())[0]).toMatchObject({
    title: 'Avec sa couverture',
    ext_genre: 'Poésie',
    ext_cover_url: expect.stringMatching(/uploads/),
  });
});

test('an edit waits for the review, and what is emptied in it is empty afterwards', async () => {
  const book = 'Nouvelles de la saison des pluies';
  let isRefused = true;
  interrupt((request) =>
    isRefused && request === `GET /api/reviews/${uuid}`
      ? Response.json({ success: false })
      : undefined,
  );
  await open({ reviewUuid: uuid, editMode: true }, WRITER);
  await screen.findByText('Impossible de charger la revue.');
  await write('Tapé trop tôt');
  expect(await button('Enregistrer les modifications')).toBeDisabled();
  isRefused = false;
  await press('Réessayer');
  await screen.findByDisplayValue(book);
  expect(screen.queryByText('Ajouter une photo')).toBeNull();
  await type('Auteur (optionnel)', ' ');
  await press('Attribuer 5 étoiles');
  await press('Enregistrer les modifications');
  await screen.findByText('Revue modifiée !');
  const { data: saved } = await reviews.get(uuid);
  expect([saved?.ext_title, saved?.ext_author, saved?.rating]).toEqual([
    book,
    undefined,
    undefined,
  ]);
});

test('a corrected review of the catalogue keeps its book', async () => {
  await auth
    .login(READER, 'demo-1234')
    .then(({ data }) => storeTokens(data!.accessToken, data!.refreshToken));
  const { data: reader } = await auth.me();
  const own = (await reviews.list({ limit: 20, author: reader!.uuid })).data!;
  const { uuid: reviewUuid, book_uuid, book_title } = own.find((review) => review.book_uuid)!;
  await open({ reviewUuid, editMode: true }, READER);
  await screen.findByText(book_title!);
  expect(screen.queryByLabelText('Titre du livre *')).toBeNull();
  await write('Corrigé');
  await press('Enregistrer les modifications');
  await screen.findByText('Revue modifiée !');
  expect((await reviews.get(reviewUuid)).data).toMatchObject({
    title: 'Corrigé',
    body: BODY,
    book_uuid,
    book_title,
  });
});

test('a corrected title leaves what the author has written meanwhile', async () => {
  await open({ reviewUuid: uuid, editMode: true }, '034 00 000 06');
  const { data: review } = await reviews.get(uuid);
  await screen.findByDisplayValue(review!.title!);
  const typed = { ...reviewText(formOf(review), bookOf(review)), body: BODY, rating: 2 };
  const fieldsOf = (known: Review) => reviewText(formOf(known), bookOf(known));
  await reviews.update(uuid, { before: review!, typed, fieldsOf });
  await type('Titre de votre revue (obligatoire)', 'Corrigé');
  let isRefused = true;
  interrupt((request) =>
    isRefused && request.startsWith('PATCH')
      ? Response.json({ success: false, message: 'Pas maintenant.' })
      : undefined,
  );
  await press('Enregistrer les modifications');
  await screen.findByText('Pas maintenant.');
  isRefused = false;
  await press('Enregistrer les modifications');
  await screen.findByText('Revue modifiée !');
  expect((await reviews.get(uuid)).data).toMatchObject({ title: 'Corrigé', body: BODY, rating: 2 });
});

test('who has not read the book is sent back; who has, and has written, is asked before leaving', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  const page = await open({ book: null }, READER);
  await screen.findByText(/^Vous ne pouvez pas écrire de revue/);
  await waitFor(() => expect(page()).toBe('Reviews'));
  screen.unmount();

  const { data: reader } = await auth.me();
  const own = (await reviews.list({ limit: 20, author: reader!.uuid })).data!;
  const book = { uuid: own.find((review) => review.book_uuid)!.book_uuid!, title: 'Un livre lu' };
  await open({ book }, READER);
  await write('Relu');
  await press('Annuler');
  await waitFor(() => expect(dialog.mock.lastCall?.[0]).toBe('Quitter sans sauvegarder ?'));
  expect(screen.queryByText(/^Vous ne pouvez pas/)).toBeNull();
});

test.each([
  ['the network fails', () => Promise.reject(new TypeError('Network'))],
  ['the service has too much to do', () => Response.json({ success: false }, { status: 429 })],
  ['the service shows it to nobody', () => Response.json({ success: false }, { status: 403 })],
])('a book chosen in a list can be reviewed when %s', async (_, fail) => {
  const uuid = 'b0000000-0000-4000-8000-000000000009';
  interrupt((request) => (request === `GET /api/books/${uuid}` ? fail() : undefined));
  const page = await open({ book: { uuid, title: 'Un livre lu' } }, READER);
  await waitFor(() =>
    expect(queryClient.getQueryState(['book', uuid, 'has read'])?.status).not.toBe('pending'),
  );
  await write('Relu');
  expect(await button('Publier la revue')).toBeEnabled();
  expect(page()).toBe('BookReview');
});
