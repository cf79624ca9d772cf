import AsyncStorage from '@react-native-async-storage/async-storage';

import { parseJson } from './parseJson';

export const DRAFTS = 'tezi_unsent_texts';
/** Spares the phone's store a write at every letter. */
const TYPING_PAUSE_MS = 300;

const texts = new Map<string, string>();
const watchers = new Set<() => void>();
let timer: ReturnType<typeof setTimeout> | undefined;

function storeSoon() {
  for (const tell of [...watchers]) tell();
  clearTimeout(timer);
  timer = setTimeout(() => {
    const all = JSON.stringify(Object.fromEntries(texts));
    AsyncStorage.setItem(DRAFTS, all).catch(() => undefined);
  }, TYPING_PAUSE_MS);
}

/** Texts that the member is writing, by conversation, salon, message or page. They outlive the page and the app. */
export const drafts = {
  get: (name: string) => texts.get(name),
  set: (name: string, text: string) => {
    texts.set(name, text);
    storeSoon();
  },
  delete: (name: string) => {
    if (texts.delete(name)) storeSoon();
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
    const stored = parseJson((await AsyncStorage.getItem(DRAFTS).catch(() => null)) ?? '');
    for (const [name, text] of Object.entries(stored ?? {})) {
      if (typeof text === 'string' && !texts.has(name)) texts.set(name, text);
    }
  },
};
