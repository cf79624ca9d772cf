import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { Alert, Modal } from 'react-native';

import { ask } from '../../feedback/ask';
import { TeziAlert } from '../../feedback/TeziAlert';
import { alert } from '../../platform/device/alert';
import { findPageBy, tellPageChange } from '../../platform/device/pageInFront';
import { BottomSheet } from '../sheets/BottomSheet';
import { TeziAlertProvider } from './TeziAlertProvider';

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const wait = (time: number) => act(() => jest.advanceTimersByTime(time));
const labels = () =>
  screen.queryAllByRole('button').map((button) => button.props.accessibilityLabel);
const back = () => fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('runs the action 50 ms after the dialog has closed, whatever the action does', () => {
  render(<TeziAlertProvider>{null}</TeziAlertProvider>);
  const remove = jest.fn(() => {
    throw new Error('refused');
  });
  act(() =>
    TeziAlert.show('Supprimer ?', '', [
      { text: 'Supprimer', style: 'destructive', onPress: remove },
      { text: 'Annuler', style: 'cancel' },
    ]),
  );
  expect(labels()).toEqual(['Annuler', 'Supprimer']);

  press('Supprimer');
  expect(screen.queryByText('Supprimer ?')).toBeNull();
  wait(49);
  expect(remove).not.toHaveBeenCalled();
  wait(1);
  expect(remove).toHaveBeenCalledTimes(1);
});

it('runs no action of a dialog that was replaced or left by the back action', () => {
  render(<TeziAlertProvider>{null}</TeziAlertProvider>);
  const onPress = jest.fn();
  act(() => TeziAlert.show('Première', null, [{ text: 'Oui', onPress }]));
  act(() => TeziAlert.show({ title: 'Seconde', buttons: [{ text: 'Non', onPress }] }));
  expect(screen.queryByText('Première')).toBeNull();
  expect(labels()).toEqual(['Non']);
  back();
  wait(1000);
  expect(screen.queryByText('Seconde')).toBeNull();
  expect(onPress).not.toHaveBeenCalled();
});

it('asks nothing about a page that has given way to another; neither does the system', () => {
  const system = jest.spyOn(Alert, 'alert').mockImplementation(() => {});
  let page = 'salon A';
  findPageBy(() => page);
  render(<TeziAlertProvider>{null}</TeziAlertProvider>);
  const leave = jest.fn();
  const buttons = [{ text: 'Annuler' }, { text: 'Quitter', onPress: leave }];
  const pressSystem = () => system.mock.lastCall?.[2]?.[1]?.onPress?.();
  act(() => TeziAlert.show('Quitter ce salon ?', '', buttons));
  alert('Quitter ce salon ?', '', buttons);

  page = 'salon B';
  act(tellPageChange);
  expect(screen.queryByText('Quitter ce salon ?')).toBeNull();
  pressSystem();
  expect(leave).not.toHaveBeenCalled();

  page = 'salon A';
  act(tellPageChange);
  pressSystem();
  expect(leave).toHaveBeenCalledTimes(1);
});

it('takes one answer when the question, or a button in it, is tapped twice', () => {
  const system = jest.spyOn(Alert, 'alert').mockImplementation(() => {});
  const extend = jest.fn();
  const buttons = [{ text: 'Annuler' }, { text: 'Prolonger', onPress: extend }];
  render(<TeziAlertProvider>{null}</TeziAlertProvider>);
  act(() => TeziAlert.show('Prolonger ?', '', buttons));
  const button = screen.getByRole('button', { name: 'Prolonger' });
  act(() => {
    fireEvent.press(button);
    fireEvent.press(button);
  });
  wait(50);
  expect(extend).toHaveBeenCalledTimes(1);

  const other = jest.fn();
  const askTwice = () => {
    alert('Prolonger ?', '', buttons);
    alert('Prolonger ?', '', [{ text: 'Annuler' }, { text: 'Prolonger', onPress: other }]);
  };
  const answer = (index: number) => system.mock.lastCall?.[2]?.[index]?.onPress?.();
  system.mockClear();
  askTwice();
  expect(system).toHaveBeenCalledTimes(1);
  answer(1);
  expect(extend).toHaveBeenCalledTimes(1);
  expect(other).toHaveBeenCalledTimes(1);
  askTwice();
  expect(system).toHaveBeenCalledTimes(2);
  // Android never showed the last dialog.
  wait(3000);
  askTwice();
  expect(system).toHaveBeenCalledTimes(3);
});

it('asks before something is done, in the app or by the phone', () => {
  const system = jest.spyOn(Alert, 'alert').mockImplementation(() => {});
  const remove = jest.fn();
  const question = { yes: 'Supprimer', onYes: remove, isDestructive: true };
  render(<TeziAlertProvider>{null}</TeziAlertProvider>);
  const show = () => act(() => ask('Supprimer ?', 'Le message sera perdu.', question));
  show();
  screen.getByText('Le message sera perdu.');
  expect(labels()).toEqual(['Annuler', 'Supprimer']);
  press('Annuler');
  wait(50);
  expect(remove).not.toHaveBeenCalled();
  show();
  press('Supprimer');
  wait(50);
  expect(remove).toHaveBeenCalledTimes(1);

  const onDismiss = jest.fn();
  ask('Quitter ?', 'Le code sera perdu.', {
    yes: 'Quitter',
    no: 'Rester',
    onYes: remove,
    by: 'phone',
    onDismiss,
  });
  const [title, text, buttons, options] = system.mock.lastCall!;
  expect([title, text, ...buttons!.map((button) => [button.text, button.style])]).toEqual([
    'Quitter ?',
    'Le code sera perdu.',
    ['Rester', 'cancel'],
    ['Quitter', undefined],
  ]);
  options!.onDismiss!();
  expect(onDismiss).toHaveBeenCalledTimes(1);
});

it('offers "OK" unless a description without buttons was given', () => {
  render(<TeziAlertProvider>{null}</TeziAlertProvider>);
  act(() => TeziAlert.show('Titre', 'Message'));
  screen.getByText('Message');
  expect(labels()).toEqual(['OK']);
  press('OK');
  expect(screen.queryByText('Message')).toBeNull();
  act(() => TeziAlert.show({ title: 'Titre' }));
  expect(labels()).toEqual([]);
  expect(screen.getByText('Titre')).toBeTruthy();
});

it('is drawn inside the sheet that it was opened from, and outlives it', () => {
  const sheet = <BottomSheet visible title="Membres" />;
  render(<TeziAlertProvider>{sheet}</TeziAlertProvider>);
  act(() => TeziAlert.show('Exclure ?'));
  expect(within(screen.getByLabelText('Membres')).getByText('Exclure ?')).toBeTruthy();
  screen.rerender(<TeziAlertProvider>{null}</TeziAlertProvider>);
  screen.getByText('Exclure ?');
});

it('falls back on the system before the provider is mounted and after it has closed', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const system = jest.spyOn(Alert, 'alert').mockImplementation(() => {});
  render(<TeziAlertProvider>{null}</TeziAlertProvider>);
  screen.unmount();
  const buttons = [{ text: 'Oui', onPress: jest.fn() }];
  TeziAlert.show({ title: 'Titre', message: 'Message', icon: 'archive', buttons });
  expect(system).toHaveBeenCalledWith('Titre', 'Message', buttons, undefined);
  expect(warn).toHaveBeenCalledWith(expect.stringContaining('[TeziAlert]'));
});
