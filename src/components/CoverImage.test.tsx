import { fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';

import { CoverImage } from './CoverImage';

const picture = () => screen.UNSAFE_getByType(Image);
const cover = (coverExternal: string | null, coverUrl = 'covers/1.jpg') => (
  <CoverImage testID="cover" coverExternal={coverExternal} coverUrl={coverUrl} />
);

test('a cover that does not load gives way to a book, until there is another address', () => {
  const { rerender } = render(cover('https://c.mg/1.jpg'));
  expect(picture().props.source).toBe('https://c.mg/1.jpg');
  fireEvent(picture(), 'error');
  screen.getByTestId('cover-fallback');
  screen.getByRole('image', { name: 'Couverture du livre' });

  rerender(cover(null));
  expect(picture().props.source).toBe('http://localhost/covers/1.jpg');
  rerender(cover(null, ''));
  screen.getByTestId('cover-fallback');
});
