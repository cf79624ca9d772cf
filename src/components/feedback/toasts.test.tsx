import { act, render, renderHook, screen, within } from '@testing-library/react-native';
import { useEffect, type ReactNode } from 'react';
import { AccessibilityInfo, StyleSheet, View } from 'react-native';
import { Svg } from 'react-native-svg';

import { useToast } from '../../feedback/useToast';
import { Colors } from '../../theme/tokens';
import { QrImage } from '../codes/QrImage';
import { ToastLayer } from './ToastLayer';
import { ToastProvider } from './ToastProvider';

let toasts: ReturnType<typeof useToast>;
function Page() {
  const here = useToast();
  useEffect(() => {
    toasts = here;
  });
  return null;
}

const page = (sheet?: ReactNode) => (
  <ToastProvider>
    <Page />
    {sheet}
  </ToastProvider>
);

const show = (message: string, type?: string, duration?: number) =>
  void act(() => toasts.showToast(message, type, duration));
const wait = (time: number) => act(() => jest.advanceTimersByTime(time));
const shown = () => screen.queryAllByText(/./).map((text) => text.props.children as string);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it.each([
  ['a message alone', undefined, undefined, 3000, 'success'],
  ['an error', 'error', undefined, 5000, 'danger'],
  ['a kind of its own', 'toString', undefined, 3000, 'gold'],
  ['a duration', 'info', 6000, 6000, 'info'],
  ['a duration of 0', 'warning', 0, 4500, 'warning'],
] as const)(
  'keeps a toast for its time, then lets it leave: %s',
  (_, type, duration, time, color) => {
    const speak = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions');
    render(page());
    show('Fait', type, duration);
    expect(screen.UNSAFE_getByType(Svg).props.stroke).toBe(Colors[color]);
    // An iPhone's screen reader speaks an error at once.
    expect(speak).toHaveBeenLastCalledWith('Fait', { queue: type !== 'error' });
    wait(time + 199);
    expect(shown()).toEqual(['Fait']);
    wait(1);
    expect(shown()).toEqual([]);
  },
);

it('drops the oldest of four at once, and the others keep their time', () => {
  render(page());
  show('un', 'success', 9000);
  show('deux', 'success', 1500);
  wait(1000);
  show('trois');
  show('quatre');
  expect(shown()).toEqual(['deux', 'trois', 'quatre']);
  wait(700);
  expect(shown()).toEqual(['trois', 'quatre']);
});

it('removes a dismissed toast at once and ignores unknown ids', () => {
  render(page());
  let id: number | undefined;
  act(() => {
    id = toasts.showToast('un');
    toasts.showToast('un');
  });
  act(() => toasts.dismiss(-1));
  expect(shown()).toEqual(['un', 'un']);
  act(() => toasts.dismiss(id!));
  expect(shown()).toEqual(['un']);
});

it('leaves without movement when the system asks for less', async () => {
  jest.mocked(AccessibilityInfo.isReduceMotionEnabled).mockResolvedValueOnce(true);
  render(page());
  await act(async () => {});
  show('Fait');
  wait(3000);
  expect(shown()).toEqual([]);
});

it('hands the toasts to an open sheet and back, once each, with the time they have left', () => {
  render(page());
  show('Fait');
  wait(1000);
  screen.rerender(
    page(
      <View testID="sheet">
        <ToastLayer />
      </View>,
    ),
  );
  expect(shown()).toEqual(['Fait']);
  within(screen.getByTestId('sheet')).getByText('Fait');
  wait(1000);
  screen.rerender(page());
  expect(shown()).toEqual(['Fait']);
  wait(1200);
  expect(shown()).toEqual([]);
});

it('does not cover a QR code that another phone is to scan', () => {
  render(page());
  show('Copié');
  const place = () => {
    let view = screen.getByText('Copié').parent;
    while (StyleSheet.flatten(view?.props.style)?.position !== 'absolute') view = view!.parent;
    return StyleSheet.flatten(view!.props.style);
  };
  expect(place()).toMatchObject({ top: 10 });
  screen.rerender(page(<QrImage code="AB12" />));
  expect(place()).toMatchObject({ bottom: 10 });
  screen.rerender(page());
  expect(place()).toMatchObject({ top: 10 });
});

it('keeps the same functions, and does nothing outside the provider', () => {
  render(page());
  const before = toasts;
  show('Fait');
  screen.rerender(page());
  expect(toasts).toBe(before);

  const { result } = renderHook(useToast);
  expect(result.current.showToast('Perdu')).toBeUndefined();
});
