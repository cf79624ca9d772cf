import { onlineManager } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';

import { LoopingView } from '../../platform/views/LoopingView';
import { CoverImage } from './CoverImage';

const picture = () => screen.UNSAFE_getByType(Image);
const cover = (cover_external: string | null, cover_url = 'covers/1.jpg') => (
  <CoverImage testID="cover" cover={{ cover_external, cover_url }} />
);

test('a cover that does not load gives way to a book, until it can be asked for again', () => {
  const { rerender } = render(cover('https://c.mg/1.jpg'));
  expect(picture().props.source).toBe('https://c.mg/1.jpg');
  fireEvent(picture(), 'error');
  screen.getByTestId('cover-fallback');
  screen.getByRole('image', { name: 'Couverture du livre' });
  act(() => [false, true].forEach((isOnline) => onlineManager.setOnline(isOnline)));
  fireEvent(picture(), 'error');

  rerender(cover(null));
  expect(picture().props.source).toBe('http://localhost/covers/1.jpg');
  rerender(cover(null, ''));
  screen.getByTestId('cover-fallback');
});

test('a cover that is late shimmers until it has come', () => {
  jest.useFakeTimers();
  const shimmers = () => screen.UNSAFE_queryAllByType(LoopingView).length;
  render(cover(null));
  expect(shimmers()).toBe(0);
  act(() => jest.advanceTimersByTime(200));
  expect(shimmers()).toBe(1);
  fireEvent(picture(), 'load');
  expect(shimmers()).toBe(0);
  jest.useRealTimers();
});
