import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { salons, textOfSalon } from '../../../api/salons';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { CorvaneFormScreen } from './CorvaneFormScreen';

const NJAKA = '034 00 000 04';
const ADMINISTRATOR = '034 00 000 05';
const BOOK = 'b0000000-0000-4000-8000-000000000001';
const type = async (label: RegExp, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text);
const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));
const opened = async () =>
  (await salons.mine({ limit: 20, offset: 0 })).data!.filter(
    ({ name }) => name === 'Bandes du soir',
  );

afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('a salon needs a name and a theme; it is opened once, then the form gives way to its room', async () => {
  interrupt();
  const question = jest.spyOn(Alert, 'alert').mockReturnValue();
  const navigation = await openScreen('CorvaneForm', CorvaneFormScreen, {
    phone: NJAKA,
    from: 'Corvane',
  });
  // An untouched form can be left without a question.
  await press('Retour');
  expect(navigation.getCurrentRoute()?.name).toBe('Corvane');
  expect(question).not.toHaveBeenCalled();
  act(() => navigation.navigate('CorvaneForm'));
  await type(/^Nom du salon/, '   ');
  for (const text of ['Nouveau salon Corvane', 'Créer le salon Corvane']) screen.getByText(text);
  await press('Créer le salon');
  await screen.findByText('Le nom du salon est obligatoire');
  await type(/^Nom du salon/, ' Bandes du soir ');
  screen.getByText('16/100');
  await press('Retour');
  expect(question.mock.lastCall?.[0]).toBe('Quitter sans sauvegarder ?');
  await press('Créer le salon');
  await screen.findByText('Le thème est obligatoire');
  await press('Choisir le thème BD & Manga');
  await type(/^Description/, ' Sans se presser ');
  fireEvent.press(screen.getByRole('switch', { name: 'Salon privé' }));

  // The page closes itself soon, on a busy machine before the next lines have looked at it.
  jest.useFakeTimers();
  await press('Créer le salon');
  await screen.findByText('Salon CORVANE créé !');
  expect(screen.getByLabelText(/^Nom du salon/)).toHaveProp('editable', false);
  await press('Créer le salon');
  expect(bodiesOf('POST').filter((body) => 'theme' in (body as object))).toEqual([
    {
      name: 'Bandes du soir',
      theme: 'BD & Manga',
      description: ' Sans se presser ',
      is_private: true,
    },
  ]);
  const [salon] = await opened();
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'CorvaneRoom',
      params: { uuid: salon?.uuid, name: 'Bandes du soir' },
    }),
  );
  expect(navigation.getRootState()?.routes).toHaveLength(2);
});

test('when the answer is lost, the salon that was opened all the same is found', async () => {
  interrupt((request, answer) =>
    request === 'POST /api/corvane' ? loseAnswer(answer) : undefined,
  );
  await openScreen('CorvaneForm', CorvaneFormScreen, {
    phone: NJAKA,
    params: { presetName: 'Bandes du soir', presetBookUuid: BOOK },
  });
  await type(/^Thème \(/, 'BD');
  await press('Créer le salon');
  await screen.findByText('Salon CORVANE créé !');
  expect(await opened()).toHaveLength(1);
  expect(bodiesOf('PUT')).toEqual([{ bookId: BOOK }]);
});

test('a change leaves what a colleague has changed since the form opened; leaving before asks', async () => {
  const question = jest.spyOn(Alert, 'alert').mockReturnValue();
  const uuid = '5a000000-0000-4000-8000-000000000002';
  const navigation = await openScreen('CorvaneForm', CorvaneFormScreen, { phone: ADMINISTRATOR });
  const { data: salon } = await salons.get(uuid);
  await waitFor(() => expect(navigation.isReady()).toBe(true));
  const routes = [
    { name: 'CorvaneDetail', params: { uuid } },
    { name: 'CorvaneForm', params: { salon } },
  ] as const;
  act(() => navigation.reset({ index: 1, routes: [...routes] }));
  await screen.findByDisplayValue(salon!.name);
  for (const text of ['Modifier le salon', 'Enregistrer']) screen.getByText(text);
  await type(/^Description/, 'Un vers chaque soir');
  await press('Retour');
  expect(question.mock.lastCall?.[0]).toBe('Quitter sans sauvegarder ?');

  const before = textOfSalon(salon!);
  const typed = { ...before, is_private: !before.is_private };
  await salons.update(uuid, { before: salon!, typed, fieldsOf: textOfSalon });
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
  await screen.findByText('Salon mis à jour');
  const sent = { ...typed, description: 'Un vers chaque soir' };
  expect(bodiesOf('PATCH')).toEqual([sent, sent]);
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('CorvaneDetail'));
});
