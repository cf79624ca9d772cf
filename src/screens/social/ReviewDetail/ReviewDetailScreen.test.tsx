import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert, FlatList } from 'react-native';

import { auth } from '../../../api/auth';
import { queryClient } from '../../../api/client/queryClient';
import { storeTokens } from '../../../api/client/session';
import { reviews } from '../../../api/reviews';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { ReviewDetailScreen } from './ReviewDetailScreen';

const READER = '034 00 000 01';

/** Opens the review that members have answered most. */
async function open(phone = READER) {
  const { data: session } = await auth.login(phone, 'demo-1234');
  await storeTokens(session!.accessToken, session!.refreshToken);
  const { data: latest = [] } = await reviews.list({ limit: 20, page: 1 });
  const { uuid: reviewUuid } = latest.find(({ comments_count: count = 0 }) => count > 10)!;
  const { data: review } = await reviews.get(reviewUuid);
  const navigation = await openScreen('ReviewDetail', ReviewDetailScreen, {
    phone,
    params: { reviewUuid },
  });
  await screen.findByText('Commentaires');
  return { navigation, review: review!, comments: review!.comments! };
}

const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.press(await button(name));
const firstOf = (name: string) => screen.getAllByRole('button', { name })[0]!;
const field = () => screen.getByLabelText(/^(Votre commentaire|Répondre à .*…$)/);
const write = (text: string) => fireEvent.changeText(field(), text);
const refused = () => Response.json({ success: false, message: 'Trop de requêtes.' });

/** Holds back the answers to the requests that `name` fits, each until it is let go. */
function hold(name: RegExp, reply?: () => Response | Promise<Response>) {
  const held: (() => void)[] = [];
  const asked = interrupt((request, answer) => {
    if (!name.test(request)) return undefined;
    const given = (reply ?? answer)();
    return new Promise((resolve) => held.push(() => resolve(given)));
  });
  const letGo = async () => {
    await waitFor(() => expect(held).not.toHaveLength(0));
    held.shift()!();
  };
  return { asked, letGo };
}

afterEach(() => jest.restoreAllMocks());

test('a refused like and a refused reaction are put back', async () => {
  const { letGo } = hold(/\/(like|react)$/, refused);
  const { review, comments } = await open();
  expect(firstOf('Voir le profil de Njaka lit tout')).toHaveTextContent(
    /Njaka lit tout5\/5\d+ \S+ \d{4}$/,
  );
  for (const text of [
    'Nouvelles de la saison des pluies',
    'R. Andriamanga',
    'Littérature africaine',
    review.title!,
    review.body!,
    '13 commentaires',
  ])
    screen.getByText(text);
  reads(
    `Voahirana Razafimandimby | · Il y a 6 h | Et moi après Tahina Rakotomavo ? |
    Réagir | Répondre | Voir les 2 réponses`,
  );
  const likes = () => firstOf('Aimer cette revue');
  expect(likes()).toHaveTextContent('3');
  fireEvent.press(likes());
  expect(await button('Ne plus aimer cette revue')).toHaveTextContent('4');
  await letGo();
  await waitFor(() => expect(likes()).toHaveTextContent('3'));

  fireEvent.press(firstOf('Réagir au commentaire'));
  await press('Ajouter la réaction Bravo');
  await button('Ajouter la réaction J’aime');
  await letGo();
  await button('Retirer la réaction J’aime');

  jest.restoreAllMocks();
  await press('Retirer la réaction J’aime');
  await button('Ajouter la réaction J’aime');
  await waitFor(async () => {
    const { data } = await reviews.get(review.uuid);
    const { reactions } = data!.comments!.find(({ uuid }) => uuid === comments[0]!.uuid)!;
    expect(reactions?.map(({ count }) => count)).toEqual([2, 1]);
  });
});

test('an answer that was asked for before a like does not take it back', async () => {
  const { navigation, review } = await open();
  let arrive: (() => void) | undefined;
  interrupt((request, answer) => {
    if (arrive || !request.startsWith('GET /api/reviews/')) return undefined;
    const old = answer();
    return new Promise((resolve) => {
      arrive = () => resolve(old);
    });
  });
  act(() => navigation.navigate('UserProfile', { userUuid: review.author_uuid! }));
  act(() => navigation.goBack());
  await waitFor(() => expect(arrive).toBeDefined());
  await press('Aimer cette revue');
  await waitFor(() => expect(firstOf('Ne plus aimer cette revue')).toBeEnabled());
  arrive!();
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
  expect(firstOf('Ne plus aimer cette revue')).toHaveTextContent('4');
});

test('an answer that could not be sent stays in the field, which is closed while it is on its way', async () => {
  let { letGo } = hold(/\/comments$/, refused);
  const { comments } = await open();
  write('Bravo');
  reads('Je le prends volontiers après toi ! | Réagir | Répondre | 3 | 1 | 4');
  await press('Répondre à Tahina Rakotomavo');
  await press('Annuler la réponse');
  screen.getByLabelText(/^Votre commentaire/);
  await press('Répondre à Tahina Rakotomavo');
  expect(field()).toHaveProp('value', 'Bravo');
  await press('Envoyer le commentaire');
  await waitFor(() => expect(field()).toHaveProp('editable', false));
  fireEvent.press(firstOf('Répondre à Njaka lit tout'));
  await letGo();
  await screen.findByText('Trop de requêtes.');
  await waitFor(() => expect(field()).toHaveProp('editable', true));
  expect(field()).toHaveProp('value', 'Bravo');

  jest.restoreAllMocks();
  ({ letGo } = hold(/\/comments$/));
  const sent = jest.spyOn(reviews, 'comment');
  await press('Envoyer le commentaire');
  await letGo();
  await waitFor(() => expect(field()).toHaveProp('value', ''));
  expect(sent.mock.lastCall?.[1]).toEqual({ body: 'Bravo', parent_comment_id: comments[0]!.uuid });
  expect(screen.queryByRole('button', { name: 'Annuler la réponse' })).toBeNull();
});

test.each([
  ['after it has failed', false],
  ['before', true],
])(
  'whoever leaves while a comment is on its way finds it at the return, %s',
  async (_case, isEarly) => {
    const { navigation, review } = await open();
    const { letGo } = hold(/\/comments$/, refused);
    const push = () => act(() => navigation.navigate('ReviewDetail', { reviewUuid: review.uuid }));
    act(() =>
      navigation.dispatch(StackActions.replace('UserProfile', { userUuid: review.author_uuid! })),
    );
    push();
    write('Parti trop tôt');
    await press('Envoyer le commentaire');
    act(() => navigation.goBack());
    if (isEarly) push();
    if (isEarly) expect(await button('Envoi en cours…')).toBeDisabled();
    await letGo();
    await screen.findByText('Trop de requêtes.');
    if (!isEarly) push();
    await waitFor(() => expect(field()).toHaveProp('value', 'Parti trop tôt'));
  },
);

test('an answer comes into view at the end of its thread, which opens for it', async () => {
  const scroll = jest.spyOn(FlatList.prototype, 'scrollToIndex').mockReturnValue();
  const { comments } = await open();
  fireEvent.press(firstOf('Répondre à Tahina Rakotomavo'));
  write('Je viens aussi, @[Njaka lit tout]');
  await press('Envoyer le commentaire');
  await screen.findByText('Je viens aussi, Njaka lit tout');
  reads("Miora | · À l'instant | Je viens aussi, Njaka lit tout | Réagir");
  expect(screen.getByText(comments[4]!.body)).toBeOnTheScreen();
  await waitFor(() => expect(scroll.mock.lastCall?.[0]).toMatchObject({ index: 5 }));
});

test('a member is found by a few letters, and named in the text; everybody at once is not offered', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  const asked = interrupt();
  await open();
  write('Et moi @tahi');
  fireEvent.press(await screen.findByRole('button', { name: 'Mentionner Tahina Rakotomavo' }));
  expect(field()).toHaveProp('value', 'Et moi @[Tahina Rakotomavo] ');
  write('Merci @al');
  const nobody = await screen.findByText('Aucun membre trouvé.');
  expect(nobody).toHaveProp('accessibilityLiveRegion', 'polite');
  expect(screen.queryByRole('button', { name: /@all/ })).toBeNull();

  // Only one's own comments can be removed.
  fireEvent.press(screen.getByRole('button', { name: /^Supprimer le commentaire/ }));
  act(() => void dialog.mock.lastCall?.[2]?.[1]?.onPress?.());
  await waitFor(() => expect(screen.queryByRole('button', { name: /^Supprimer/ })).toBeNull());
  const [removal] = asked.filter((request) => request.startsWith('DELETE'));
  expect(removal).not.toMatch(/admin/);
});

test('a comment that has arrived is not sent twice when its answer is lost', async () => {
  const asked = interrupt((request, answer) =>
    request.endsWith('/comments') ? loseAnswer(answer) : undefined,
  );
  await open();
  write('Reçu quand même');
  await press('Envoyer le commentaire');
  await waitFor(() => expect(field()).toHaveProp('value', ''));
  expect(screen.queryByText(/^Erreur réseau/)).toBeNull();
  expect(asked.filter((request) => request.endsWith('/comments'))).toHaveLength(1);
});

test('each notification that is followed brings its comment into view once', async () => {
  const scroll = jest.spyOn(FlatList.prototype, 'scrollToIndex').mockReturnValue();
  const { navigation, review, comments } = await open();
  const follow = (scrollCommentUuid: string) =>
    act(() => navigation.setParams({ reviewUuid: review.uuid, scrollCommentUuid }));
  const [, , , folded, , root] = comments;
  follow(root!.uuid);
  await waitFor(() => expect(scroll).toHaveBeenCalledTimes(1));
  expect(scroll.mock.lastCall?.[0]).toMatchObject({ index: 4, viewPosition: 0.5 });
  // The list had not drawn that comment yet.
  fireEvent(screen.getByText('Commentaires'), 'scrollToIndexFailed', { index: 4 });
  await waitFor(() => expect(scroll).toHaveBeenCalledTimes(2));
  follow(folded!.uuid);
  await press('Voir les 2 réponses');
  await waitFor(() => expect(scroll).toHaveBeenCalledTimes(3));
  expect(scroll.mock.lastCall?.[0]).toMatchObject({ index: 3 });
  await press('Masquer les réponses');
  await press('Voir les 2 réponses');
  await act(() => new Promise((resolve) => setTimeout(resolve, 400)));
  expect(scroll).toHaveBeenCalledTimes(3);
  // Opened by a notification, the page goes there by itself.
  const params = { reviewUuid: review.uuid, scrollCommentUuid: root!.uuid };
  act(() => navigation.dispatch(StackActions.push('ReviewDetail', params)));
  await waitFor(() => expect(scroll).toHaveBeenCalledTimes(4));
});

test('the counter of comments leads to them, below a review of any length', async () => {
  const scroll = jest.spyOn(FlatList.prototype, 'scrollToOffset').mockReturnValue();
  await open();
  const layout = { height: 640 };
  fireEvent(screen.getByText('Commentaires'), 'layout', { nativeEvent: { layout } });
  await press('Aller aux commentaires');
  expect(scroll).toHaveBeenCalledWith({ offset: 640 });
});

test('a review that nobody has answered, and whose author has left, leads nowhere', async () => {
  const gone = { author_uuid: null, author_name: null, comments: [], comments_count: 0 };
  interrupt((request, answer) =>
    /^GET .*\/reviews\/[^?]+$/.test(request)
      ? answer().then(async (reply) => {
          const { data } = await reply.json();
          return Response.json({ success: true, data: { ...data, ...gone } });
        })
      : undefined,
  );
  await open();
  screen.getByText('Aucun commentaire. Soyez le premier !');
  expect(await button('Voir le profil de Anonyme')).toBeDisabled();
  expect(await button('Aller aux commentaires')).toBeDisabled();
});

test.each([
  [READER, false, false, false],
  ['034 00 000 04', true, true, false],
  ['034 00 000 05', true, false, true],
  ['034 00 000 06', true, true, true],
])('what %s may correct and remove', async (phone, mayEdit, mayRemove, mayTidy) => {
  await open(phone);
  const [othersComment] = screen.queryAllByLabelText(
    'Supprimer le commentaire de Tahina Rakotomavo',
  );
  expect(othersComment !== undefined).toBe(mayTidy);
  expect(screen.queryAllByRole('button', { name: 'Modifier la revue' })).toHaveLength(+mayEdit);
  expect(screen.queryAllByRole('button', { name: 'Supprimer la revue' })).toHaveLength(+mayRemove);
});

test('a removed comment and a removed review are gone, the second with its page', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  const confirm = () => act(() => void dialog.mock.lastCall?.[2]?.[1]?.onPress?.());
  let isRefused = false;
  const asked = interrupt((request) =>
    isRefused && request.startsWith('DELETE') ? refused() : undefined,
  );
  const { navigation, review, comments } = await open('034 00 000 06');
  const { uuid: reviewUuid } = review;
  act(() => navigation.dispatch(StackActions.push('ReviewDetail', { reviewUuid })));
  write('Merci @al');
  await press('Mentionner tous les membres (@all)');
  expect(field()).toHaveProp('value', 'Merci @[all] ');
  for (const [name, page, params] of [
    ['Modifier la revue', 'BookReview', { reviewUuid, editMode: true }],
    ['Voir le profil de Tahina Rakotomavo', 'UserProfile', { userUuid: comments[0]!.author_uuid }],
  ] as const) {
    await press(name);
    expect(navigation.getCurrentRoute()).toMatchObject({ name: page, params });
    act(() => navigation.goBack());
  }
  await press('Supprimer le commentaire de Tahina Rakotomavo');
  confirm();
  await waitFor(() => expect(screen.queryByText(comments[0]!.body)).toBeNull());
  // Its answers stand for themselves.
  expect(screen.getByText(comments[1]!.body)).toBeOnTheScreen();

  isRefused = true;
  await press('Supprimer la revue');
  confirm();
  await screen.findByText('Trop de requêtes.');
  expect(navigation.getCurrentRoute()?.name).toBe('ReviewDetail');
  isRefused = false;
  await press('Supprimer la revue');
  confirm();
  await screen.findByText('Revue supprimée');
  expect(navigation.getRootState()?.routes).toHaveLength(1);
  const removals = asked.filter((request) => request.startsWith('DELETE'));
  expect(removals.map((request) => request.endsWith('/admin'))).toEqual([true, false, false]);
});
