import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import type { BookCopy } from '../../../api/books';
import { copies } from '../../../api/copies';
import type { MainStackParams } from '../../../app/navigation/params';
import { bodiesOf } from '../../../testing/bodiesOf';
import { connect } from '../../../testing/connect';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { BookWithdrawScreen } from './BookWithdrawScreen';

/** One copy with the second member, one at a relay point. */
const book = {
  uuid: 'b0000000-0000-4000-8000-000000000001',
  title: 'Les Misérables',
  author: 'Victor Hugo',
};
const HOLDER = '034 00 000 02';

const button = () =>
  screen.getByRole('button', { name: /^(Retirer du catalogue|Déclarer le livre)/ });
const choose = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('radio', { name }));

async function open(withOwnCopy = false) {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  const navigation = await openScreen('BookWithdraw', BookWithdrawScreen, { phone: HOLDER });
  await screen.findByText('Book not found');
  const { data } = await copies.list(book.uuid);
  const copyUuid = withOwnCopy ? data?.[0]?.uuid : undefined;
  const params: MainStackParams['BookWithdraw'] = { book, copies: data, copyUuid };
  act(() => navigation.dispatch(StackActions.push('BookWithdraw', params)));
  const confirm = async () => {
    fireEvent.press(button());
    act(() => void dialog.mock.lastCall?.[2]?.[1]?.onPress?.());
  };
  return { navigation, dialog, confirm };
}

afterEach(() => jest.restoreAllMocks());

test('a holder withdraws the copy that was lost, not the one of the relay point', async () => {
  const { navigation, dialog, confirm } = await open();
  await choose('Retrait volontaire');
  reads('Les Misérables | Victor Hugo | Quel exemplaire retirer ?');
  expect(screen.queryByText(/^Un livre déclaré perdu/)).toBeNull();
  // Which of the two copies is not guessed.
  expect(button()).toBeDisabled();
  await choose(/^Exemplaire 2 — dépôt /);
  await confirm();
  await screen.findByText('Vous ne pouvez retirer que les exemplaires que vous détenez.');

  await choose(/^Exemplaire 1 — détenu par /);
  await choose('Livre perdu');
  screen.getByText(/^Un livre déclaré perdu ne peut pas être réintégré automatiquement/);
  await confirm();
  expect(dialog.mock.lastCall?.[1]).toMatch(/^"Les Misérables" sera[^]*Un livre déclaré perdu/);
  await screen.findByText('Exemplaire retiré du catalogue');
  expect(button()).toBeDisabled();
  const { data: known } = await copies.list(book.uuid);
  expect(known?.map(({ withdrawal_status: status }) => status)).toEqual(['lost', undefined]);
  await waitFor(() => expect(navigation.getCurrentRoute()?.params).toBeUndefined());
});

test('an only copy need not be chosen', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  const only: BookCopy = { uuid: 'c', current_location_type: 'member', holder_name: 'Tahina' };
  const navigation = await openScreen('BookWithdraw', BookWithdrawScreen, {
    phone: HOLDER,
    params: { book, copies: [{ uuid: 'lost', withdrawal_status: 'lost' }, only] },
  });
  await screen.findByText('Exemplaire 1 — détenu par Tahina');
  expect(button()).toBeDisabled();
  await choose('Retrait volontaire');
  act(() => connect(false));
  expect(button()).toBeDisabled();
  act(() => connect(true));
  fireEvent.press(button());
  expect(dialog).toHaveBeenCalled();
  act(() => navigation.setParams({ copies: [{ uuid: 'lost', withdrawal_status: 'lost' }] }));
  screen.getByText(/^Aucun exemplaire actif n'a été transmis/);
});

test('a copy that was withdrawn meanwhile sends the holder back to the book', async () => {
  const { navigation, dialog, confirm } = await open(true);
  expect(await screen.findByRole('radio', { name: /^Exemplaire 1/ })).toBeChecked();
  await choose('Livre abîmé');
  fireEvent.changeText(screen.getByLabelText('Motif détaillé (optionnel)'), ' Mouillé ');
  act(() => navigation.goBack());
  expect(dialog.mock.lastCall?.[0]).toBe('Quitter sans sauvegarder ?');
  const [own] = (await copies.list(book.uuid)).data ?? [];
  await copies.withdraw(book.uuid, own!.uuid, 'damaged');
  // The first answer is that of a copy on its way.
  const answers = [{ success: false, message: 'Livre en cours de transfert' }];
  interrupt((request) =>
    request.endsWith('/withdraw') && answers.length > 0 ? Response.json(answers.pop()) : undefined,
  );
  await confirm();
  expect(dialog.mock.lastCall?.[1]).toMatch(/^"Les Misérables" sera[^]*demandes annulées\.$/);
  await screen.findByText(/^Cet exemplaire est actuellement emprunté/);
  await waitFor(() => expect(button()).toBeEnabled());
  await confirm();
  await screen.findByText(/^Cet exemplaire a déjà été retiré par un autre administrateur/);
  const sent = { status: 'damaged', reason: 'Mouillé' };
  expect(bodiesOf('POST')).toEqual([sent, sent]);
  await waitFor(() => expect(navigation.getCurrentRoute()?.params).toBeUndefined());
});
