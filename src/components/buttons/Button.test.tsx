import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { Button } from './Button';
import { GoldButton } from './GoldButton';

jest.mock('@react-native-community/netinfo', () => ({
  configure: () => undefined,
  addEventListener: (listener: (state: object) => void) => {
    listener({ isConnected: false });
    return () => undefined;
  },
}));

const press = () => fireEvent.press(screen.getByRole('button'));

it.each(['fulfilled', 'rejected'])('ignores presses until the first one is %s', async (outcome) => {
  let settle = () => {};
  const send = jest.fn(
    () =>
      new Promise<void>((resolve, reject) => {
        settle = outcome === 'fulfilled' ? resolve : () => reject(new Error('refused'));
      }),
  );
  render(<GoldButton label="Envoyer" onPress={send} />);
  press();
  // A new render brings a new handler: the pending press still blocks it.
  screen.rerender(<GoldButton label="Envoyer" onPress={() => send()} />);
  press();
  expect(send).toHaveBeenCalledTimes(1);
  await act(async () => settle());
  press();
  expect(send).toHaveBeenCalledTimes(2);
});

it('takes every press of a handler that returns nothing or throws', () => {
  const open = jest.fn();
  render(<GoldButton label="Ouvrir" onPress={open} />);
  press();
  press();
  open.mockImplementation(() => {
    throw new Error('broken');
  });
  expect(press).toThrow('broken');
  expect(press).toThrow('broken');
  expect(open).toHaveBeenCalledTimes(4);
});

it('is blocked and says so while loading', () => {
  const send = jest.fn();
  render(<GoldButton label="Envoyer" onPress={send} loading />);
  press();
  expect(send).not.toHaveBeenCalled();
  screen.getByRole('button', { name: 'Envoyer — chargement', disabled: true, busy: true });
});

it('tells what it waits for, once', () => {
  render(
    <Button label="Envoyer" busyLabel="Envoi en cours…" accessibilityLabel="Envoi…" loading />,
  );
  screen.getByRole('button', { name: 'Envoi…' });
  screen.getByText('Envoi en cours…');
});

it('is blocked without a connection only where it needs one', () => {
  const act = jest.fn();
  render(<Button label="Envoyer" onPress={act} needsNetwork />);
  press();
  expect(act).not.toHaveBeenCalled();
  screen.getByRole('button', { name: 'Envoyer (indisponible hors connexion)', disabled: true });
  screen.rerender(
    <Button label="Envoyer" offlineLabel="Hors-ligne" busyLabel="Envoi…" loading needsNetwork />,
  );
  screen.getByText('Hors-ligne');
  screen.getByRole('button', { name: 'Envoyer (indisponible hors connexion)' });
  screen.rerender(<Button label="Envoyer" onPress={act} />);
  press();
  expect(act).toHaveBeenCalledTimes(1);
});

it.each([
  ['Confirmer', 1],
  ['Se désabonner', 2],
  ['Je confirme avoir reçu le livre', 3],
])('"%s" takes at most %d lines: a phone with a line left breaks a long word', (label, lines) => {
  render(<Button label={label} />);
  expect(screen.getByText(label)).toHaveProp('numberOfLines', lines);
});
