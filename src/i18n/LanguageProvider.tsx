import AsyncStorage from '@react-native-async-storage/async-storage';
import {
  createContext,
  useContext,
  useEffect,
  useRef,
  useState,
  type PropsWithChildren,
} from 'react';

import { createTranslate, type Translate } from './createTranslate';
import { fr } from './fr';
import { TRANSLATIONS } from './translations';

export type LanguageCode = keyof typeof TRANSLATIONS;

interface Language {
  t: Translate;
  lang: LanguageCode;
}

interface LanguageValue extends Language {
  setLang: (code: LanguageCode) => Promise<void>;
}

const STORE_KEY = 'tezi_language_v1';
const FRENCH: Language = { t: createTranslate(fr), lang: 'fr' };

const LanguageContext = createContext<LanguageValue | null>(null);

const isLanguageCode = (code: string | null): code is LanguageCode =>
  code !== null && Object.keys(TRANSLATIONS).includes(code);

async function loadLanguage(lang: LanguageCode): Promise<Language> {
  return { t: createTranslate(await TRANSLATIONS[lang]()), lang };
}

async function storedLanguage(): Promise<Language> {
  try {
    const code = await AsyncStorage.getItem(STORE_KEY);
    return isLanguageCode(code) ? await loadLanguage(code) : FRENCH;
  } catch {
    return FRENCH;
  }
}

const LONGEST_WAIT_MS = 3000;

/** Waits for the stored language, so that texts do not change at the start. */
export function LanguageProvider({ children }: PropsWithChildren) {
  const [language, setLanguage] = useState<Language | null>(null);
  const choices = useRef(0);

  useEffect(() => {
    const start = (stored: Language) => setLanguage((chosen) => chosen ?? stored);
    void storedLanguage().then(start);
    // The phone's store may never answer.
    const timer = setTimeout(start, LONGEST_WAIT_MS, FRENCH);
    return () => clearTimeout(timer);
  }, []);

  const setLang = async (code: LanguageCode) => {
    if (!isLanguageCode(code)) return;
    choices.current += 1;
    const choice = choices.current;
    try {
      const chosen = await loadLanguage(code);
      if (choice !== choices.current) return;
      setLanguage((current) => (current?.lang === code ? current : chosen));
      await AsyncStorage.setItem(STORE_KEY, code);
    } catch {
      // If loading fails, the language stays. If only storing fails, the choice lasts until the next start.
    }
  };

  if (!language) return null;
  return (
    <LanguageContext value={{ t: language.t, lang: language.lang, setLang }}>
      {children}
    </LanguageContext>
  );
}

/** `t('borrows.title')` gives a text of the tables in this folder, in the member's language. */
export function useLanguage(): LanguageValue {
  const value = useContext(LanguageContext);
  if (!value) throw new Error('useLanguage() doit être utilisé dans <LanguageProvider>');
  return value;
}
