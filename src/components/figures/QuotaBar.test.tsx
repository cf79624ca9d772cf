import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { Colors } from '../../theme/tokens';
import { QuotaBar } from './QuotaBar';

it.each([
  [0, 'gold', '0%', '0 emprunt actif sur 4 maximum.'],
  [1, 'gold', '25%', '1 emprunt actif sur 4 maximum.'],
  [3, 'warning', '75%', '3 emprunts actifs sur 4 maximum.'],
  [4, 'danger', '100%', 'Limite atteinte : 4 emprunts sur 4. Retournez un livre pour continuer.'],
  [5, 'danger', '100%', 'Limite atteinte : 5 emprunts sur 4. Retournez un livre pour continuer.'],
] as const)('%d borrows of 4', (count, color, width, name) => {
  render(<QuotaBar count={count} limit={4} />);
  const value = { min: 0, max: 4, now: count, text: `${count} sur 4` };
  screen.getByRole('progressbar', { name, value });
  screen.getByText(`${count} / 4`);
  const fill = StyleSheet.flatten(screen.getByTestId('fill').props.style);
  expect(fill).toMatchObject({ width, backgroundColor: Colors[color] });
  expect(screen.queryByText(/^Limite atteinte —/) !== null).toBe(count >= 4);
});
