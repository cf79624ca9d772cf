import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';

import { Layer } from './Layer';
import { useTurn } from './overlayQueue';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());
/** A second at a time: what one starts, the next goes on with. */
const waitLong = () => {
  for (let second = 0; second < 5; second += 1) act(() => jest.advanceTimersByTime(1000));
};

it('goes with the page beneath it, and stays closed when the page is back', () => {
  const Stack = createNativeStackNavigator<{ Page: undefined; Other: undefined }>();
  const navigation = createNavigationContainerRef<{ Page: undefined; Other: undefined }>();
  function Page() {
    const [isOpen, setOpen] = useState(true);
    return (
      <Layer visible={isOpen} locked onClose={() => setOpen(false)}>
        <Text>Feuille</Text>
      </Layer>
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
  screen.getByText('Feuille');
  act(() => navigation.navigate('Other'));
  waitLong();
  expect(screen.queryByText('Feuille')).toBeNull();
  act(() => navigation.goBack());
  waitLong();
  expect(screen.queryByText('Feuille')).toBeNull();
});

it('lets what comes by itself wait: for an open sheet, and for one another', () => {
  function Greeting({ text, isWanted }: { text: string; isWanted: boolean }) {
    return (
      <Layer visible={useTurn(isWanted)}>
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
