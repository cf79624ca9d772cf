import AsyncStorage from '@react-native-async-storage/async-storage';

import { parseJson } from './parseJson';

export const UNSENT_TEXTS = 'tezi_unsent_texts';
/** In milliseconds, so that not every letter is written to the phone's store. */
const TYPING_PAUSE = 300;

const texts = new Map<string, string>();
const watchers = new Set<() => void>();
let timer: ReturnType<typeof setTimeout> | undefined;

function keepSoon() {
  for (const tell of [...watchers]) tell();
  clearTimeout(timer);
  timer = setTimeout(() => {
    const all = JSON.stringify(Object.fromEntries(texts));
    AsyncStorage.setItem(UNSENT_TEXTS, all).catch(() => undefined);
  }, TYPING_PAUSE);
}

/** Texts that the member is writing, by conversation, salon, message or page. They outlive the page and the app. */
export const unsentTexts = {
  get: (name: string) => texts.get(name),
  set: (name: string, text: string) => {
    texts.set(name, text);
    keepSoon();
  },
  delete: (name: string) => {
    if (texts.delete(name)) keepSoon();
  },
  watch: (onChange: () => void) => {
    watchers.add(onChange);
    return () => void watchers.delete(onChange);
  },
  /** Forgets the texts in memory. The phone's store keeps them. */
  clear: () => {
    clearTimeout(timer);
    texts.clear();
  },
  restore: async () => {
    const kept = parseJson((await AsyncStorage.getItem(UNSENT_TEXTS).catch(() => null)) ?? '');
    for (const [name, text] of Object.entries(kept ?? {})) {
      if (typeof text === 'string' && !texts.has(name)) texts.set(name, text);
    }
  },
};
