import { fireEvent, render, screen } from '@testing-library/react-native';

import { QuantityStepper } from './QuantityStepper';

it.each([
  // value, bounds, shown, what minus and plus give (null: disabled)
  [0, {}, 1, null, 2],
  ['', {}, 1, null, 2],
  ['abc', {}, 1, null, 2],
  ['7', {}, 7, 6, 8],
  [70, {}, 50, 49, null],
  [48, { step: 5 }, 48, 43, 50],
  [3, { min: 2, step: 5 }, 3, 2, 8],
])('%j with %j shows %d and goes to %p or %p', (value, bounds, shown, less, more) => {
  const onChange = jest.fn();
  render(<QuantityStepper value={value} onChange={onChange} {...bounds} />);
  screen.getByLabelText(`Quantité : ${shown}`);
  expect(onChange).not.toHaveBeenCalled();
  fireEvent.press(screen.getByLabelText(/^Diminuer/));
  fireEvent.press(screen.getByLabelText(/^Augmenter/));
  // As a screen reader does it.
  for (const actionName of ['decrement', 'increment'])
    fireEvent(screen.getByRole('adjustable'), 'accessibilityAction', {
      nativeEvent: { actionName },
    });
  const changes = [less, more].filter((next) => next !== null);
  expect(onChange.mock.calls.flat()).toEqual([...changes, ...changes]);
});
