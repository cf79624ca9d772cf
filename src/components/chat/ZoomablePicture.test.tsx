import { render, screen } from '@testing-library/react-native';

import { drag, layOut, movesOf, type Finger } from '../../testing/drag';
import { ZoomablePicture } from './ZoomablePicture';

test('two fingers enlarge a picture up to four times; one moves it, to its edge', () => {
  render(<ZoomablePicture address="a.jpg" label="Photo" />);
  const picture = screen.getByLabelText('Photo');
  layOut(picture, 400);
  const pinch = (from: number, to: number) => {
    const steps = [from, from, to].map((x): Finger[] => [
      [200 - x, 200],
      [200 + x, 200],
    ]);
    drag(picture, ...steps);
  };
  // The first step only shows that a finger moves.
  const slide = (x: number, y: number) => drag(picture, [[0, 0]], [[20, 10]], [[20 + x, 10 + y]]);
  pinch(50, 100);
  slide(40, -10);
  expect(movesOf(picture)).toEqual({ scale: 2, translateX: 40, translateY: -10 });
  slide(900, 0);
  expect(movesOf(picture)).toMatchObject({ translateX: 200 });
  pinch(10, 100);
  expect(movesOf(picture)).toMatchObject({ scale: 4 });
  pinch(100, 10);
  expect(movesOf(picture)).toMatchObject({ scale: 1, translateX: 0 });
});
