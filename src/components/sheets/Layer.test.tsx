import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Modal, Text, TextInput } from 'react-native';

import { useDialogTurn } from '../../hooks/overlayQueue';
import { useSheetState } from '../../hooks/useSheetEntries';
import { inSystemWindow } from '../../platform/device/systemWindow';
import { Layer } from './Layer';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());
/** In steps: a timer may start another one after the next render. */
const waitLong = () => {
  for (let second = 0; second < 5; second += 1) act(() => jest.advanceTimersByTime(1000));
};

it('shows with its page only, and is back with it as it was, unless it closes with the page', () => {
  const Stack = createNativeStackNavigator<{ Page: undefined; Other: undefined }>();
  const navigation = createNavigationContainerRef<{ Page: undefined; Other: undefined }>();
  const onClosed = jest.fn();
  let closeForm = () => {};
  const Fields = () => {
    const [text, setText] = useSheetState('text', () => '');
    return <TextInput accessibilityLabel="Texte" value={text} onChangeText={setText} />;
  };
  function Page() {
    const [isFormOpen, setFormOpen] = useState(true);
    const [isMenuOpen, setMenuOpen] = useState(true);
    closeForm = () => setFormOpen(false);
    return (
      <>
        <Layer visible={isFormOpen} locked onClosed={onClosed}>
          <Fields />
        </Layer>
        <Layer visible={isMenuOpen} closesWithPage onClose={() => setMenuOpen(false)}>
          <Text>Menu</Text>
        </Layer>
      </>
    );
  }
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="Page" component={Page} />
        <Stack.Screen name="Other">{() => <Text>Autre page</Text>}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  );
  const leave = () => {
    act(() => navigation.navigate('Other'));
    waitLong();
    expect(screen.queryByLabelText('Texte')).toBeNull();
  };
  const comeBack = () => {
    act(() => navigation.goBack());
    waitLong();
  };
  fireEvent.changeText(screen.getByLabelText('Texte'), 'Lundi');
  screen.getByText('Menu');
  leave();
  comeBack();
  expect(screen.getByLabelText('Texte').props.value).toBe('Lundi');
  expect(screen.queryByText('Menu')).toBeNull();

  // A late answer may close a layer while another page hides it.
  leave();
  expect(onClosed).not.toHaveBeenCalled();
  act(closeForm);
  expect(onClosed).toHaveBeenCalledTimes(1);
  comeBack();
  expect(screen.queryByLabelText('Texte')).toBeNull();
});

it('lets what comes by itself wait: for an open sheet, and for one another', () => {
  function Greeting({ text, isWanted }: { text: string; isWanted: boolean }) {
    return (
      <Layer visible={useDialogTurn(isWanted)}>
        <Text>{text}</Text>
      </Layer>
    );
  }
  const app = (sheet: boolean, first: boolean, second: boolean) => (
    <>
      <Layer visible={sheet}>
        <Text>Feuille</Text>
      </Layer>
      <Greeting text="Bienvenue" isWanted={first} />
      <Greeting text="Votre position" isWanted={second} />
    </>
  );
  const shown = () => screen.queryAllByText(/./).map((text) => text.props.children as string);

  render(app(true, false, false));
  screen.rerender(app(true, true, false));
  screen.rerender(app(true, true, true));
  waitLong();
  expect(shown()).toEqual(['Feuille']);
  screen.rerender(app(false, true, true));
  waitLong();
  expect(shown()).toEqual(['Bienvenue']);
  screen.rerender(app(false, false, true));
  expect(shown()).toEqual([]);
  waitLong();
  expect(shown()).toEqual(['Votre position']);
});

it('opens and closes no window beneath the gallery, nor one beneath another, which freezes iPhones', async () => {
  const layers = (isOpen: boolean) => (
    <Layer visible={isOpen} label="Livre">
      <Layer visible label="Prêt">
        <Text>Durée</Text>
      </Layer>
    </Layer>
  );
  const shown = () =>
    screen
      .UNSAFE_queryAllByType(Modal)
      .filter(({ props }) => props.visible)
      .map(({ props }) => props['aria-label']);
  let choose = () => {};
  const openGallery = () =>
    act(async () => {
      void inSystemWindow(() => new Promise<void>((resolve) => (choose = resolve)));
    });
  const closeGallery = async () => {
    await act(async () => choose());
    act(() => jest.advanceTimersByTime(700));
  };
  render(layers(false));
  await openGallery();
  screen.rerender(layers(true));
  waitLong();
  expect(shown()).toEqual([]);
  const secondTap = jest.fn();
  expect(await inSystemWindow(secondTap)).toBeNull();
  expect(secondTap).not.toHaveBeenCalled();
  await closeGallery();
  expect(shown()).toEqual(['Livre', 'Prêt']);

  await openGallery();
  screen.rerender(layers(false));
  waitLong();
  expect(shown()).toEqual(['Livre', 'Prêt']);
  await closeGallery();
  expect(shown()).toEqual(['Livre']);
  waitLong();
  expect(shown()).toEqual([]);
});
