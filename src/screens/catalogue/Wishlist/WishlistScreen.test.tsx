import type { Query } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { queryClient } from '../../../api/client/queryClient';
import { tellNews } from '../../../api/client/reloads';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { WishlistScreen } from './WishlistScreen';

const open = () => openScreen('Wishlist', WishlistScreen);
const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.press(await button(name));

afterEach(() => jest.restoreAllMocks());

test('cataloguing is asked for once; a refusal leaves the wish as it was, a granted one goes', async () => {
  let [isRefused, isGranted] = [true, false];
  let refuse: () => void = () => undefined;
  interrupt((request) => {
    if (isRefused && request.endsWith('/convert')) {
      return new Promise((resolve) => {
        refuse = () => resolve(Response.json({ success: false }));
      });
    }
    return isGranted && request.endsWith('/search-misses')
      ? Response.json({ success: true, data: [] })
      : undefined;
  });
  await open();
  await screen.findByText('Anna Karénine');
  reads('manuel de piano débutant | Ajouté il y a 2 h | Rechercher | Demander catalogage');
  reads(`Anna Karénine | Léon Tolstoï | 1877 · Le Messager russe |
    Une femme quitte tout pour un officier ; un propriétaire, lui, apprend à faucher. |
    Recherche : « tolstoi » | En attente de validation | Ajouté il y a 12 j | Rechercher |
    Demande envoyée`);
  const ask = /^Demander le catalogage de « manuel de piano débutant »$/;
  await press(ask);
  expect(
    await button(/^Envoi de la demande .* « manuel de piano débutant » en cours$/),
  ).toBeDisabled();
  refuse();
  await screen.findByText('Erreur');
  isRefused = false;
  await press(ask);
  await screen.findByText('Demande de catalogage envoyée.');
  expect(await button(/^Demande de catalogage déjà envoyée pour « manuel/)).toBeDisabled();
  expect(screen.getAllByText('En attente de validation')).toHaveLength(2);

  isGranted = true;
  await act(async () => tellNews('catalog_approved'));
  await button('Explorer le catalogue');
});

test('a wish is removed while another one is on its way, and an empty list leads to the catalogue', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  const confirm = () => act(() => void dialog.mock.lastCall?.[2]?.[1]?.onPress?.());
  const answers: (() => void)[] = [];
  interrupt((request, answer) =>
    request.startsWith('DELETE')
      ? new Promise((resolve) => answers.push(() => resolve(answer())))
      : undefined,
  );
  const navigation = await open();

  await press('Supprimer « Anna Karénine » par Léon Tolstoï de la wishlist');
  expect(dialog.mock.lastCall?.[1]).toBe(
    'La recherche « tolstoi » sera retirée de votre wishlist.',
  );
  confirm();
  await press(/^Supprimer « manuel/);
  confirm();
  await waitFor(() => expect(answers).toHaveLength(2));
  expect(await button(/^Supprimer « manuel/)).toBeDisabled();
  answers[0]?.();
  await screen.findByText('Supprimé de votre wishlist');
  await waitFor(() => expect(screen.queryByText('Anna Karénine')).toBeNull());
  answers[1]?.();
  await press('Explorer le catalogue');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Catalogue'));
  expect(navigation.getCurrentRoute()?.params).toEqual({ initialSearch: '' });
});

test('coming back loads the list again: it stays on a bad network; a refused one says why', async () => {
  let isCut = false;
  let isRefused = false;
  interrupt((request) => {
    if (!request.endsWith('/search-misses')) return undefined;
    if (isCut) return Promise.reject(new TypeError('Network request failed'));
    return isRefused
      ? Response.json({ success: false, message: 'Compte suspendu.' }, { status: 403 })
      : undefined;
  });
  const navigation = await open();
  const searchAgain = async () => {
    await press(/^Rechercher à nouveau « Anna Karénine »/);
    await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Catalogue'));
  };
  await searchAgain();
  expect(navigation.getCurrentRoute()?.params).toEqual({ initialSearch: 'tolstoi' });
  isCut = true;
  act(() => navigation.goBack());
  const failed = { predicate: ({ state }: Query) => state.status === 'error' };
  await waitFor(() => expect(queryClient.getQueryCache().findAll(failed)).toHaveLength(1));
  await searchAgain();

  isCut = false;
  isRefused = true;
  act(() => navigation.goBack());
  await screen.findByText('Compte suspendu.');
  expect(screen.queryByText('Votre wishlist est vide')).toBeNull();
});

test('a wish that was removed has gone from the list, though the answer was lost', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  const losses = [loseAnswer];
  interrupt((request, answer) =>
    request.startsWith('DELETE') ? losses.shift()?.(answer) : undefined,
  );
  await open();
  await press(/^Supprimer « Anna Karénine »/);
  act(() => void dialog.mock.lastCall?.[2]?.[1]?.onPress?.());
  await waitFor(() => expect(screen.queryByText('Anna Karénine')).toBeNull());
  expect(screen.queryByText(/^Erreur/)).toBeNull();
});
