import { NavigationContainer, useNavigation, type NavigationProp } from '@react-navigation/native';
import {
  createNativeStackNavigator,
  type NativeStackNavigationProp,
} from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Alert, BackHandler, Text } from 'react-native';

import { useLeaveGuard } from './useUnsavedChanges';

type Routes = { Home: undefined; Form: undefined; Scanner: undefined };
const Stack = createNativeStackNavigator<Routes>();

function Home() {
  const { navigate } = useNavigation<NavigationProp<Routes>>();
  return <Text onPress={() => navigate('Form')}>Ouvrir</Text>;
}

interface Props {
  isDirty: boolean;
  isSending?: boolean;
}

function Form({ isDirty, isSending = false }: Props) {
  const navigation = useNavigation<NativeStackNavigationProp<Routes>>();
  const leave = useLeaveGuard({ isDirty, isSending });
  return (
    <>
      <Text onPress={() => navigation.goBack()}>Retour</Text>
      <Text onPress={() => navigation.navigate('Scanner')}>Scanner</Text>
      <Text onPress={leave}>Enregistré</Text>
      <Text onPress={() => navigation.push('Form')}>Autre</Text>
      <Text onPress={() => navigation.popToTop()}>Accueil</Text>
    </>
  );
}

function Scanner() {
  const navigation = useNavigation<NativeStackNavigationProp<Routes>>();
  return <Text onPress={() => navigation.popTo('Home')}>Code-barres</Text>;
}

function App(form: Props) {
  return (
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen name="Home" component={Home} />
        <Stack.Screen name="Form">{() => <Form {...form} />}</Stack.Screen>
        <Stack.Screen name="Scanner" component={Scanner} />
      </Stack.Navigator>
    </NavigationContainer>
  );
}

const press = (text: string) => fireEvent.press(screen.getByText(text));
const isOpen = () => screen.queryByText('Scanner') !== null;

let asked: jest.SpiedFunction<typeof Alert.alert>;
const answer = (text: string) =>
  act(() => asked.mock.lastCall?.[2]?.find((button) => button.text === text)?.onPress?.());

/** Android calls the latest listener first. */
let listeners: Parameters<typeof BackHandler.addEventListener>[1][];
const pressHardwareBack = () =>
  act(() => {
    const event = { type: 'hardwareBackPress', timeStamp: 0 };
    listeners.toReversed().some((listener) => listener(event));
  });

beforeEach(() => {
  listeners = [];
  asked = jest.spyOn(Alert, 'alert').mockReturnValue();
  jest.spyOn(BackHandler, 'addEventListener').mockImplementation((_, listener) => {
    listeners.push(listener);
    return { remove: () => void listeners.splice(listeners.indexOf(listener), 1) };
  });
});
afterEach(() => jest.restoreAllMocks());

it.each([
  ['the back arrow', () => press('Retour')],
  ['the hardware button', pressHardwareBack],
])('asks once before %s leaves a changed form, at each visit', (_, leave) => {
  render(<App isDirty />);
  for (const visit of [1, 2]) {
    press('Ouvrir');
    leave();
    expect(asked).toHaveBeenCalledTimes(2 * visit - 1);
    expect(asked.mock.lastCall?.slice(0, 2)).toEqual([
      'Quitter sans sauvegarder ?',
      'Vos modifications seront perdues.',
    ]);
    answer('Annuler');
    expect(isOpen()).toBe(true);
    leave();
    answer('Quitter');
    expect(isOpen()).toBe(false);
    expect(asked).toHaveBeenCalledTimes(2 * visit);
  }
});

it('warns that what is on its way may fail', () => {
  render(<App isDirty isSending />);
  press('Ouvrir');
  press('Retour');
  expect(asked.mock.lastCall?.[0]).toBe("Quitter pendant l'envoi ?");
  answer('Quitter');
  expect(isOpen()).toBe(false);
});

it('lets a form go that is unchanged, and the pages opened from a changed one', () => {
  render(<App isDirty={false} />);
  press('Ouvrir');
  press('Retour');
  expect(isOpen()).toBe(false);

  screen.rerender(<App isDirty />);
  press('Ouvrir');
  press('Scanner');
  pressHardwareBack();
  expect(asked).not.toHaveBeenCalled();
});

it('says so when the changed form lies beneath another page', () => {
  render(<App isDirty />);
  press('Ouvrir');
  press('Scanner');
  press('Code-barres');
  expect(asked.mock.lastCall?.[1]).toMatch(/sur une page précédente/);
  answer('Quitter');
  expect(screen.queryByText('Code-barres')).toBeNull();
  expect(screen.getByText('Ouvrir')).toBeVisible();
});

it('asks again once a changed form beneath has kept both open', () => {
  render(<App isDirty />);
  press('Ouvrir');
  press('Autre');
  press('Accueil');
  answer('Quitter');
  answer('Annuler');
  expect(asked).toHaveBeenCalledTimes(2);
  press('Retour');
  expect(asked).toHaveBeenCalledTimes(3);
});

it('leaves the page beneath alone when the form was saved, and has closed, before the answer', () => {
  render(<App isDirty isSending />);
  press('Ouvrir');
  for (const goBack of [() => press('Retour'), pressHardwareBack]) {
    press('Autre');
    const before = asked.mock.calls.length;
    goBack();
    press('Enregistré');
    answer('Quitter');
    expect(asked).toHaveBeenCalledTimes(before + 1);
    expect(isOpen()).toBe(true);
  }
});

it('closes a saved form without a question, and leaves the page opened from it alone', () => {
  render(<App isDirty />);
  press('Ouvrir');
  press('Enregistré');
  expect(isOpen()).toBe(false);

  press('Ouvrir');
  const save = screen.getByText('Enregistré');
  press('Scanner');
  fireEvent.press(save);
  expect(screen.getByText('Code-barres')).toBeVisible();
  expect(screen.queryByText('Enregistré', { includeHiddenElements: true })).toBeNull();
  expect(asked).not.toHaveBeenCalled();
});
