/*
 * Checks how the sheet opens, how high it stands and what may close it. Most tests render the
 * sheet alone and send it the events of the native modal by hand. The last one puts it on a page
 * of a real navigator, because leaving the page can lose a text too. Timers are faked throughout,
 * so animations move on only when a test lets them.
 */
import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import {
  AccessibilityInfo,
  Alert,
  Button,
  Dimensions,
  Modal,
  StyleSheet,
  Text,
} from 'react-native';

import { Input } from '../inputs/Input';
import { BottomSheet } from './BottomSheet';

/**
 * The cross comes first and the area outside the sheet second; the tests below rely on that order.
 */
const closers = () => screen.getAllByLabelText('Fermer la fenêtre');

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it.each([
  ['auto', 0.85 * Dimensions.get('window').height],
  ['60%', 0.6 * Dimensions.get('window').height],
  [300, 300],
] as const)('with %j is %d points high', (snapHeight, height) => {
  render(<BottomSheet visible snapHeight={snapHeight} title="Retour" />);
  const heights: unknown[] = [];
  // The height sits on some view around the title, so the heights of all its ancestors are
  // gathered and one of them has to match.
  for (let view = screen.getByText('Retour').parent; view; view = view.parent) {
    heights.push(StyleSheet.flatten(view.props.style)?.height);
  }
  expect(heights).toContainEqual(expect.closeTo(height));
});

it.each([
  [{}, 3],
  [{ dismissable: false }, 0],
  [{ locked: true }, 0],
])('%j: the cross, a tap outside and the back button close %d times', (props, times) => {
  const onClose = jest.fn();
  render(<BottomSheet visible onClose={onClose} {...props} />);
  expect(closers()).toHaveLength(2);
  for (const closer of closers()) fireEvent.press(closer);
  // React Native's modal reports Android's back button with this event.
  fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
  expect(onClose).toHaveBeenCalledTimes(times);
});

it.each([
  ['slides in', false, Dimensions.get('window').height],
  ['stands in its place at once where less movement is wanted', true, 0],
])('%s', async (_, isReduced, below) => {
  jest.mocked(AccessibilityInfo.isReduceMotionEnabled).mockResolvedValueOnce(isReduced);
  const sheet = (visible: boolean) => <BottomSheet visible={visible} title="Retour" />;
  render(sheet(false));
  // Lets the answer about reduced motion arrive while the sheet is still closed; it has to be
  // known before the sheet opens.
  await act(async () => {});
  screen.rerender(sheet(true));
  let view = screen.getByText('Retour').parent;
  // Climbs to the nearest view that is shifted. No timer has run yet, so a sliding sheet is still
  // a whole window height below its place.
  while (!StyleSheet.flatten(view?.props.style)?.transform) view = view!.parent;
  expect(StyleSheet.flatten(view!.props.style).transform).toEqual([{ translateY: below }]);
});

it('exists while it is open, and says once when it has gone', () => {
  const onClosed = jest.fn();
  const sheet = (visible: boolean) => (
    <BottomSheet visible={visible} onClosed={onClosed}>
      <Text>Contenu</Text>
    </BottomSheet>
  );
  render(sheet(false));
  expect(screen.UNSAFE_queryByType(Modal)).toBeNull();
  screen.rerender(sheet(true));
  screen.getByText('Contenu');

  screen.rerender(sheet(false));
  expect(onClosed).not.toHaveBeenCalled();
  fireEvent(screen.UNSAFE_getByType(Modal), 'dismiss');
  // The dismissal and whatever timers are left are both played out, and `onClosed` must still come
  // only once.
  act(() => jest.runAllTimers());
  expect(onClosed).toHaveBeenCalledTimes(1);
  expect(screen.UNSAFE_queryByType(Modal)).toBeNull();
});

it('asks at the cross as well once a record was edited', () => {
  // The alert does nothing here, so the question stays open until the test presses a button
  // itself.
  const question = jest.spyOn(Alert, 'alert').mockReturnValue();
  const onClose = jest.fn();
  render(<BottomSheet visible isEdited onClose={onClose} />);
  fireEvent.press(closers()[0]!);
  expect(onClose).not.toHaveBeenCalled();
  // The third argument of the alert holds its buttons, and the second of them confirms.
  act(() => question.mock.lastCall?.[2]?.[1]?.onPress?.());
  expect(onClose).toHaveBeenCalledTimes(1);
  question.mockRestore();
});

it('asks before a text of several lines is lost by accident, never at the cross', () => {
  type Pages = { Tabs: undefined; Page: undefined };
  const Stack = createNativeStackNavigator<Pages>();
  const navigation = createNavigationContainerRef<Pages>();
  // Each question is answered with "Annuler" at first.
  const question = jest
    .spyOn(Alert, 'alert')
    .mockImplementation((_title, _text, buttons) => buttons?.[0]?.onPress?.());
  // Presses the confirming button of the last question, although "Annuler" was already pressed on
  // it. One question can so be tried with both answers.
  const answerYes = () => act(() => question.mock.lastCall?.[2]?.[1]?.onPress?.());
  const onClose = jest.fn();
  function Page() {
    const [reason, setReason] = useState('Perdu');
    const [isSending, setSending] = useState(false);
    return (
      <BottomSheet visible locked={isSending} onClose={onClose}>
        <Input label="Motif" multiline value={reason} onChangeText={setReason} />
        <Input label="Jours" />
        <Button title="Envoyer" onPress={() => setSending(true)} />
      </BottomSheet>
    );
  }
  // Page starts on top of Tabs, so there is a page to go back to.
  render(
    <NavigationContainer
      ref={navigation}
      initialState={{ routes: [{ name: 'Tabs' }, { name: 'Page' }] }}
    >
      <Stack.Navigator>
        <Stack.Screen name="Tabs">{() => null}</Stack.Screen>
        <Stack.Screen name="Page" component={Page} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  const type = (label: string, text: string) =>
    fireEvent.changeText(screen.getByLabelText(label), text);
  const [cross, outside] = closers();
  // With `pop` the navigator returns to the Tabs below and removes Page, instead of putting a
  // second Tabs on top.
  const tapPush = () => act(() => navigation.navigate('Tabs', undefined, { pop: true }));
  const pressBack = () => fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');

  // Neither edit counts: "Jours" has a single line, and "Motif" ends with the text it began with.
  type('Jours', '7');
  type('Motif', 'Abîmé');
  type('Motif', 'Perdu');
  pressBack();
  fireEvent.press(outside!);
  expect(question).not.toHaveBeenCalled();
  expect(onClose).toHaveBeenCalledTimes(2);

  // Now the text differs, so back and the tap outside ask once each and "Annuler" keeps the sheet
  // open. `onClose` is only a mock, so the sheet and its text stay even after the yes.
  type('Motif', 'Abîmé');
  pressBack();
  fireEvent.press(outside!);
  expect(onClose).toHaveBeenCalledTimes(2);
  answerYes();
  expect(onClose).toHaveBeenCalledTimes(3);
  tapPush();
  expect(question).toHaveBeenCalledTimes(3);
  expect(navigation.getCurrentRoute()?.name).toBe('Page');
  // The cross closes without a fourth question.
  fireEvent.press(cross!);
  expect(question).toHaveBeenCalledTimes(3);
  expect(onClose).toHaveBeenCalledTimes(4);
  // The last question is still the one about leaving the page, so this yes lets the navigation go
  // on.
  answerYes();
  expect(navigation.getCurrentRoute()?.name).toBe('Tabs');

  // Page is mounted anew, with its first text and not sending.
  act(() => navigation.navigate('Page'));
  type('Motif', 'Abîmé');
  // Sending locks the sheet, and a locked sheet lets the page go without asking, edited text or
  // not.
  fireEvent.press(screen.getByText('Envoyer'));
  tapPush();
  expect(question).toHaveBeenCalledTimes(3);
  expect(navigation.getCurrentRoute()?.name).toBe('Tabs');
});
