import { act, renderHook } from '@testing-library/react-native';
import { AccessibilityInfo, Platform } from 'react-native';

import {
  a11yBtn,
  a11yField,
  a11yHdr,
  a11yImg,
  a11yLive,
  a11yProgress,
  a11yTab,
  a11yToggle,
  minTapStyle,
  sentences,
} from './a11y';
import { useReduceMotion } from './device/useReduceMotion';

const cases = [
  [
    'a button',
    () => a11yBtn('Lire'),
    {
      accessibilityRole: 'button',
      accessibilityLabel: 'Lire',
      accessibilityState: { disabled: false },
    },
    { 'aria-disabled': false },
  ],
  [
    'a required field with an error',
    () => a11yField('Nom', { required: true, error: 'trop court' }),
    { accessibilityLabel: 'Nom (obligatoire)', accessibilityHint: 'Erreur : trop court' },
    { 'aria-invalid': true },
  ],
  ['a header', () => a11yHdr(2), { accessibilityRole: 'header', 'aria-level': 2 }, {}],
  [
    'a live region',
    () => a11yLive(),
    { accessibilityLiveRegion: 'polite', 'aria-live': 'polite' },
    {},
  ],
  [
    'progress, not clamped',
    () => a11yProgress('Envoi', 1.204),
    {
      accessibilityRole: 'progressbar',
      accessibilityLabel: 'Envoi',
      accessibilityValue: { min: 0, max: 1, now: 1.2, text: '120%' },
    },
    { 'aria-valuemin': 0, 'aria-valuemax': 1, 'aria-valuenow': 1.2, 'aria-valuetext': '120%' },
  ],
  [
    'a tab',
    () => a11yTab('Livres', true),
    {
      accessibilityRole: 'tab',
      accessibilityLabel: 'Livres',
      accessibilityState: { selected: true },
    },
    { 'aria-selected': true },
  ],
  [
    'a switch',
    () => a11yToggle('Alertes', false, 'switch'),
    {
      accessibilityRole: 'switch',
      accessibilityLabel: 'Alertes',
      accessibilityState: { checked: false },
    },
    { 'aria-checked': false },
  ],
] as const;

it.each(cases)('describes %s to phones and to the browser', (_, bundle, phone, browser) => {
  expect(bundle()).toEqual({ accessible: true, ...phone });
  const platform = jest.replaceProperty(Platform, 'OS', 'web');
  expect(bundle()).toEqual({ accessible: true, ...phone, ...browser });
  platform.restore();
});

it('hides a picture without a label', () => {
  expect(a11yImg()).toMatchObject({ accessible: false, accessibilityElementsHidden: true });
});

it('lets the extra style of a tap area win', () => {
  expect(minTapStyle([{ minWidth: 60 }, null])).toMatchObject({ minWidth: 60, minHeight: 44 });
});

it('follows the system’s wish for less movement in every component, until it closes', async () => {
  let tell: (isReduced: boolean) => void = () => {};
  const remove = jest.fn();
  jest.mocked(AccessibilityInfo.isReduceMotionEnabled).mockResolvedValueOnce(true);
  jest.spyOn(AccessibilityInfo, 'addEventListener').mockImplementation((_, listener) => {
    tell = listener as unknown as typeof tell;
    return { remove } as unknown as ReturnType<typeof AccessibilityInfo.addEventListener>;
  });
  const first = renderHook(useReduceMotion);
  await act(async () => {});
  expect(first.result.current).toBe(true);
  const drawn: boolean[] = [];
  const second = renderHook(() => drawn.push(useReduceMotion()));
  expect(drawn).toEqual([true]);

  first.unmount();
  act(() => tell(false));
  expect(drawn).toEqual([true, false]);
  second.unmount();
  expect(remove).toHaveBeenCalledTimes(1);
});

test.each([
  ['Rejoignez-nous avant le 31 déc.. Non rejoint', 'Rejoignez-nous avant le 31 déc. Non rejoint'],
  ['Vous venez ?. 2 réactions', 'Vous venez ? 2 réactions'],
  ['À suivre... Ouvrir le salon.', 'À suivre... Ouvrir le salon.'],
])('"%s" is spoken with one full stop after each sentence', (label, spoken) => {
  expect(sentences(label)).toBe(spoken);
});
