import AsyncStorage from '@react-native-async-storage/async-storage';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { inOrder } from '../../../platform/device/signedIn';
import { attempt } from '../../../api/client/attempt';
import { ownAccount, type Mood } from '../../../api/ownAccount';
import { haptic } from '../../../utils/haptic';
import { moodOf } from './moods';
import { readNote, writeNote } from './ownNotes';

const ignore = () => undefined;

/** The phone's copies, which show until the service has answered. */
const MOOD_KEY = 'tezi-reading-mood';
const QUOTE_KEY = 'tezi-reading-mood-quote';
const stored = (key: string) => AsyncStorage.getItem(key).catch(() => null);
const store = (key: string, text: string | null) =>
  text === null ? AsyncStorage.removeItem(key) : AsyncStorage.setItem(key, text);

let latest: Mood | null = null;
const inTurn = inOrder();

/**
 * One after the other: sent side by side, an earlier choice could arrive last, and stay. What does not
 * reach the service is noted, and sent when the member next opens the app.
 */
function save(mood: Mood): void {
  const isLatest = () => mood === latest;
  latest = mood;
  void writeNote('mood-unsent', true);
  void inTurn(async () => {
    if (!isLatest()) return;
    const answer = await attempt(() => ownAccount.saveMood(mood));
    if (answer && isLatest()) await writeNote('mood-unsent', false);
  });
}

/** Undefined when the service does not answer, or lacks a choice that could not be sent. */
async function askMood(): Promise<Mood | undefined> {
  await inTurn(async () => undefined);
  if (await readNote('mood-unsent')) return undefined;
  const answer = await attempt(ownAccount.mood);
  if (!answer?.success || !answer.data) return undefined;
  const { mood, quote } = answer.data;
  return { mood: moodOf(mood)?.id ?? null, quote: quote || null };
}

export function useReadingMood(onMoodChange?: (mood: string | null) => void) {
  const [mood, setMood] = useState<string | null>(null);
  const [quote, setQuote] = useState('');
  const [isLoaded, setLoaded] = useState(false);
  /** False once the member has chosen or left: later answers are ignored. */
  const isAwaited = useRef(false);

  const show = useEffectEvent((known: Mood) => {
    setMood(known.mood);
    setQuote(known.quote || (moodOf(known.mood)?.quote ?? ''));
    onMoodChange?.(known.mood);
  });

  useEffect(() => {
    const load = async () => {
      const words = await stored(QUOTE_KEY);
      // At once: choosing a mood before the service has answered keeps these words.
      setQuote(words ?? '');
      const mood = await stored(MOOD_KEY);
      const isUnsent = await readNote('mood-unsent');
      if (isUnsent && isAwaited.current) save({ mood, quote: mood && words });
      const known = await askMood();
      if (!isAwaited.current) return;
      if (known) {
        await store(MOOD_KEY, known.mood);
        await store(QUOTE_KEY, known.quote);
      }
      const own = known ?? { mood: moodOf(await stored(MOOD_KEY))?.id ?? null, quote: words };
      if (isAwaited.current) show(own);
    };
    isAwaited.current = true;
    load()
      .catch(ignore)
      .finally(() => setLoaded(true));
    return () => {
      isAwaited.current = false;
    };
  }, []);

  const choose = (id: string) => {
    void haptic('medium');
    isAwaited.current = false;
    setLoaded(true);
    const next = moodOf(id === mood ? null : id);
    const words = quote || (next?.quote ?? '');
    setMood(next?.id ?? null);
    setQuote(words);
    store(MOOD_KEY, next?.id ?? null).catch(ignore);
    if (words !== quote) store(QUOTE_KEY, words).catch(ignore);
    onMoodChange?.(next?.id ?? null);
    save({ mood: next?.id ?? null, quote: next ? words : null });
  };

  const saveQuote = () => {
    store(QUOTE_KEY, quote).catch(ignore);
    save({ mood, quote });
  };

  return { mood: moodOf(mood), quote, isLoaded, choose, setQuote, saveQuote };
}
