import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import type { Author } from '../../../app/navigation/params';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { AuthorDetailScreen } from './AuthorDetailScreen';

const open = (name: string, facts?: Partial<Author>) =>
  openScreen('AuthorDetail', AuthorDetailScreen, { params: { author: { name, ...facts } } });

afterEach(() => jest.restoreAllMocks());

test("an author's works are found, and those of the catalogue lead to their page", async () => {
  const navigation = await open('victor hugo', { nationality: 'Français', bio: 'Né en 1802.' });
  await screen.findByText(/^3 œuvres trouvées/);
  reads('vh | victor hugo | Français | Né en 1802.');
  const lacking = 'Quatrevingt-treize — non disponible';
  fireEvent.press(await screen.findByRole('button', { name: lacking }));
  await screen.findByText(
    "« Quatrevingt-treize » n'est pas encore dans le catalogue Tezi Varandel.",
  );

  reads('Quatrevingt-treize | 1874 | Non dispo | Les Misérables | 1862 | Tezi');
  const here = 'Les Misérables — disponible sur Tezi Varandel';
  fireEvent.press(await screen.findByRole('button', { name: here }));
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('BookDetail'));
});

test('nothing is said of a work before the catalogue has answered; it opens all the same', async () => {
  let answerLate: (() => void) | undefined;
  interrupt((request, answer) =>
    request.includes('?search=Les+Mis') && !answerLate
      ? new Promise((resolve) => (answerLate = () => resolve(answer())))
      : undefined,
  );
  const navigation = await open('victor hugo');
  fireEvent.press(await screen.findByRole('button', { name: 'Les Misérables' }));
  expect(screen.queryByText('Non dispo')).toBeNull();
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('BookDetail'));
  await act(async () => answerLate?.());
  act(() => navigation.goBack());
  await screen.findByText('Non dispo');
});

test('ten works at most are looked up, five at a time; a failure costs one mark', async () => {
  let running = 0;
  let most = 0;
  const asked = interrupt((request, answer) => {
    if (request.includes('/search-external')) {
      const titles = [
        'Germinal',
        'Les Misérables, tome 1',
        'La Terre',
        ...'defghijkl',
        'GERMINAL ',
      ];
      const data = titles.map((title, index) => ({ title, publishedYear: 1885 + index }));
      return Response.json({ success: true, data });
    }
    if (!request.includes('?search=')) return undefined;
    if (request.includes('=d&')) return new Response('', { status: 500 });
    running += 1;
    most = Math.max(most, running);
    return answer().finally(() => {
      running -= 1;
    });
  });
  await open('Émile Édouard Zola');
  await screen.findByRole('button', { name: 'Germinal — disponible sur Tezi Varandel' });
  screen.getByRole('button', { name: 'Les Misérables, tome 1 — non disponible' });
  // The catalogue has "Sciences de la vie et de la Terre".
  screen.getByRole('button', { name: 'La Terre — non disponible' });
  screen.getByText('1886');
  screen.getByText('ÉÉ', { includeHiddenElements: true });
  // The failed one is asked again.
  expect(new Set(asked.filter((request) => request.includes('?search='))).size).toBe(10);
  expect(most).toBeLessThanOrEqual(5);

  fireEvent.press(screen.getByRole('button', { name: 'd' }));
  await screen.findByText('Erreur serveur (500). Veuillez réessayer.');
});

test.each([
  ['Jose COTE', '2 œuvres trouvées', ['Sien', 'Anonyme']],
  ['Nobody', '1 œuvre trouvée', ['Anonyme']],
  ['José', '2 œuvres trouvées', ['Sien', 'Anonyme']],
])('works of "%s"', async (name, count, titles) => {
  const data = [
    { title: 'Sien', author: 'José Côté' },
    { title: 'Autre', author: 'Un autre' },
    { title: 'Anonyme' },
  ];
  interrupt((request) =>
    request.includes('/search-external') ? Response.json({ success: true, data }) : undefined,
  );
  await open(name);
  await screen.findByText(new RegExp(`^${count} —`));
  const rows = await screen.findAllByRole('button', { name: / disponible/ });
  expect(rows.map((row) => row.props.accessibilityLabel.split(' — ')[0])).toEqual(titles);
});

test('without a name nothing is asked; a failure can be tried again', async () => {
  // A reload of the browser page keeps no author.
  await openScreen('AuthorDetail', AuthorDetailScreen);
  await screen.findByText('Auteur introuvable.');
  screen.unmount();

  let isCut = true;
  let failure = new Response('', { status: 502 });
  const asked = interrupt((request) =>
    isCut && request.includes('/search-external') ? failure.clone() : undefined,
  );
  const navigation = await open('');
  await screen.findByText('Aucune œuvre trouvée pour cet auteur.');
  fireEvent.press(screen.getByRole('button', { name: 'Retour' }));
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Home'));
  expect(asked.some((request) => request.includes('/search-external'))).toBe(false);
  screen.unmount();

  await open('Jules Verne');
  await screen.findByText('Erreur serveur (502). Veuillez réessayer.');
  failure = Response.json({ success: false, message: 'Un instant.' }, { status: 429 });
  fireEvent.press(screen.getByRole('button', { name: 'Réessayer' }));
  await screen.findByText('Un instant.');
  isCut = false;
  fireEvent.press(screen.getByRole('button', { name: 'Réessayer' }));
  await screen.findByText(/œuvres? trouvée/);
});
