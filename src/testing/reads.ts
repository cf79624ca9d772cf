import { screen } from '@testing-library/react-native';

/**
 * Checks that a member reads these texts one after the other, and nothing between them. A new line may follow a bar.
 *
 *     reads('Zo | 034 00 000 91 | Ivato');
 */
export const reads = (texts: string, place = screen.root) =>
  expect(place).toHaveTextContent(texts.trim().replace(/\s*\|\s*/g, ''), { exact: false });
