import { render, screen } from '@testing-library/react-native';
import { StyleSheet, View } from 'react-native';
import { Svg } from 'react-native-svg';

import { Colors } from '../../theme/tokens';
import { MiniSparkline } from './MiniSparkline';
import { Stars } from './Stars';
import { StepDots } from './StepDots';

const { gold, warning, borderFaint: none } = Colors;

it.each([
  [
    [0, 5, 10],
    ['8%', none],
    ['50%', gold],
    ['100%', warning],
  ],
  [
    [1, 100],
    ['20%', gold],
    ['100%', warning],
  ],
  [[0], ['8%', warning]],
])('the last days %j', (totals, ...bars) => {
  render(<MiniSparkline data={totals.map((total) => ({ total }))} />);
  const drawn = screen.UNSAFE_getAllByType(View).slice(1);
  const looks = drawn.map(({ props }) => StyleSheet.flatten(props.style));
  expect(looks.map(({ height, backgroundColor }) => [height, backgroundColor])).toEqual(bars);
});

it('shows the last seven of ten days, and nothing without any', () => {
  const days = Array.from({ length: 10 }, () => ({ total: 1 }));
  render(<MiniSparkline data={days} />);
  expect(screen.UNSAFE_getAllByType(View)).toHaveLength(1 + 7);
  screen.rerender(<MiniSparkline data={[]} />);
  expect(screen.toJSON()).toBeNull();
});

it.each([
  [4.5, 4],
  [5, 5],
  [null, 0],
])('a rating of %s fills %d stars', (rating, filled) => {
  render(<Stars rating={rating} />);
  const stars = screen.UNSAFE_getAllByType(Svg).map(({ props }) => props.fill !== 'none');
  expect(stars).toEqual([1, 2, 3, 4, 5].map((star) => star <= filled));
});

it('tells the step, counted from 1', () => {
  render(<StepDots current={1} total={3} />);
  const value = { min: 1, max: 3, now: 2, text: '2 sur 3' };
  screen.getByRole('progressbar', { name: 'Étape 2 sur 3', value });
});
