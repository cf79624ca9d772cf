import { fireEvent, render, screen } from '@testing-library/react-native';

import { LanguageProvider } from '../../i18n/LanguageProvider';
import { Colors } from '../../theme/tokens';
import { InfoBanner } from './InfoBanner';
import { LoadFailure } from './LoadFailure';
import { Notice } from './Notice';
import { OpeningBadge } from './OpeningBadge';

test.each([
  ['open', 'Ouvert', 'success'],
  ['closed', 'Fermé', 'red'],
  ['appointment', 'Sur RDV', 'gold'],
  ['unknown', 'Horaires NC', 'textMuted'],
] as const)('a place that is %s reads "%s"', async (status, text, color) => {
  render(<OpeningBadge status={status} />, { wrapper: LanguageProvider });
  expect(await screen.findByText(text)).toHaveStyle({ color: Colors[color] });
});

test('a banner is an alert that can be closed, and is not there without a message', () => {
  const close = jest.fn();
  render(<InfoBanner variant="danger" message="Panne" onClose={close} />);
  screen.getByRole('alert', { name: 'Panne' });
  expect(screen.getByText('Panne')).toHaveStyle({ color: Colors.danger });
  fireEvent.press(screen.getByRole('button', { name: 'Fermer le message' }));
  expect(close).toHaveBeenCalledTimes(1);
  screen.rerender(<InfoBanner message="" onClose={close} />);
  expect(screen.toJSON()).toBeNull();
});

test('a notice is read as a whole', () => {
  render(<Notice tone="gold" title="Relais fermé" text="Choisissez-en un autre." />);
  screen.getByLabelText('Relais fermé. Choisissez-en un autre.');
  screen.getByText('Relais fermé');
  screen.getByText('Choisissez-en un autre.');
});

test('a section that did not load says why, and is asked for again', () => {
  const retry = jest.fn();
  render(<LoadFailure record={{ failure: 'Connexion indisponible.', retry }} />);
  screen.getByText('Connexion indisponible.');
  fireEvent.press(screen.getByRole('button', { name: 'Réessayer' }));
  expect(retry).toHaveBeenCalledTimes(1);
});
