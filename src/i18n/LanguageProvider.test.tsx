import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { LanguageProvider, useLanguage, type LanguageCode } from './LanguageProvider';

const store = jest.mocked(AsyncStorage);
const storedCode = () => store.getItem('tezi_language_v1');

function Page() {
  const { t, lang, setLang } = useLanguage();
  const choose =
    (...codes: string[]) =>
    () =>
      codes.forEach((code) => setLang(code as LanguageCode));
  return (
    <>
      <Text>{`${lang}: ${t('tab.transfers')}`}</Text>
      <Text onPress={choose('mg')}>mg</Text>
      <Text onPress={choose('de')}>de</Text>
      <Text onPress={choose('en', 'mg', 'fr')}>en, mg, fr</Text>
    </>
  );
}

const mount = () => render(<Page />, { wrapper: LanguageProvider });
const start = async () => {
  mount();
  await act(async () => {});
};
const press = (label: string) => act(async () => fireEvent.press(screen.getByText(label)));

test.each([
  ['en', 'en: My books'],
  ['mg', 'mg: Ny bokiko'],
  ['EN', 'fr: Mes livres'],
  [null, 'fr: Mes livres'],
])('starts with the stored language %p and writes nothing', async (code, text) => {
  if (code) await store.setItem('tezi_language_v1', code);
  store.setItem.mockClear();
  await start();
  screen.getByText(text);
  expect(store.setItem).not.toHaveBeenCalled();
});

test('starts in French when the store cannot be read', async () => {
  store.getItem.mockRejectedValueOnce(new Error('unreadable'));
  await start();
  screen.getByText('fr: Mes livres');
});

test('a chosen language shows at once and is stored; another code changes nothing', async () => {
  await start();
  screen.getByText('fr: Mes livres');
  await press('mg');
  await press('de');
  screen.getByText('mg: Ny bokiko');
  expect(await storedCode()).toBe('mg');
});

test('of several choices in a row the last one wins', async () => {
  await store.setItem('tezi_language_v1', 'en');
  await start();
  screen.getByText('en: My books');
  await press('en, mg, fr');
  screen.getByText('fr: Mes livres');
  expect(await storedCode()).toBe('fr');
});

test('a language that cannot be stored still shows', async () => {
  await start();
  screen.getByText('fr: Mes livres');
  store.setItem.mockRejectedValueOnce(new Error('full'));
  await press('mg');
  screen.getByText('mg: Ny bokiko');
});

test('nothing is drawn before the stored language is known, unless the store never answers', () => {
  jest.useFakeTimers();
  store.getItem.mockReturnValueOnce(new Promise(() => {}));
  mount();
  expect(screen.toJSON()).toBeNull();
  act(() => jest.advanceTimersByTime(3000));
  screen.getByText('fr: Mes livres');
  jest.useRealTimers();
});
