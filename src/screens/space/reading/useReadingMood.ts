import AsyncStorage from '@react-native-async-storage/async-storage';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { attempt } from '../../../api/client/attempt';
import { ownAccount, type Mood } from '../../../api/ownAccount';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { inOrder } from '../../../platform/device/signedIn';
import { haptic } from '../../../utils/haptic';
import { isProposed, moodOf } from './moods';
import { readNote, writeNote } from './ownNotes';

const ignore = () => undefined;

/** Stored on the phone, and shown until the service has answered. */
const MOOD_KEY = 'tezi-reading-mood';
const QUOTE_KEY = 'tezi-reading-mood-quote';
const stored = (key: string) => AsyncStorage.getItem(key).catch(() => null);
const store = (key: string, text: string | null) =>
  text === null ? AsyncStorage.removeItem(key) : AsyncStorage.setItem(key, text);

let latest: Mood | null = null;
/** The mood that the service has, as far as this phone knows. Empty when unknown. */
let held: Partial<Mood> = {};
const inTurn = inOrder();

/**
 * One choice at a time: sent together, an earlier one could arrive last, and stay. Until the service has
 * the new mood, the phone notes the one that the service had before.
 */
function save(mood: Mood): void {
  latest = mood;
  void writeNote('mood-unsent', held);
  void inTurn(async () => {
    if (mood !== latest) return;
    const answer = await attempt(() => ownAccount.saveMood(mood));
    if (!answer) return;
    if (answer.success) held = mood;
    await writeNote('mood-unsent', mood === latest ? null : held);
  });
}

async function askMood(): Promise<Mood | undefined> {
  await inTurn(async () => undefined);
  const answer = await attempt(ownAccount.mood);
  if (!answer?.success || !answer.data) return undefined;
  const { mood, quote } = answer.data;
  return { mood: moodOf(mood)?.id ?? null, quote: quote || null };
}

/** A missing quote counts as equal, since the service may hold the one that the app proposes. */
const isAsBefore = (said: Mood, before: Partial<Mood>) =>
  before.mood === undefined ||
  (said.mood === before.mood && (!said.quote || !before.quote || said.quote === before.quote));

export function useReadingMood(onMoodChange?: (mood: string | null) => void) {
  const [mood, setMood] = useState<string | null>(null);
  const [quote, setQuote] = useState('');
  const [isLoaded, setLoaded] = useState(false);
  /** False once the member has chosen or left: later answers are ignored. */
  const isAwaited = useRef(false);
  const isLoadedOnce = useRef(false);
  // Asked again on each return to the page: another phone may have changed it.
  const isInFront = useIsInFront();

  const show = useEffectEvent((known: Mood) => {
    setMood(known.mood);
    setQuote(known.quote || (moodOf(known.mood)?.quote ?? ''));
    onMoodChange?.(known.mood);
  });

  useEffect(() => {
    if (!isInFront) return;
    const load = async () => {
      const words = await stored(QUOTE_KEY);
      // Shown at once: a mood chosen before the service has answered keeps these words.
      if (!isLoadedOnce.current) setQuote(words ?? '');
      const own = { mood: moodOf(await stored(MOOD_KEY))?.id ?? null, quote: words };
      const known = own.mood || own.quote ? own : {};
      held = (await readNote<typeof held>('mood-unsent')) || known;
      const said = await askMood();
      const before = await readNote<typeof held>('mood-unsent');
      if (!isAwaited.current) return;
      if (said && before && isAsBefore(said, before)) {
        save({ ...own, quote: own.mood && words });
      } else if (said) {
        // A newer choice from another phone replaces one that could not be sent from here.
        held = said;
        await writeNote('mood-unsent', null);
        // Without a mood the service has no words: the phone keeps the member's own for the next mood.
        const latest = said.mood ? said : { mood: null, quote: isProposed(words) ? null : words };
        await store(MOOD_KEY, latest.mood);
        await store(QUOTE_KEY, latest.quote);
        if (isAwaited.current) show(latest);
        return;
      }
      show(own);
    };
    isAwaited.current = true;
    load()
      .catch(ignore)
      .finally(() => {
        isLoadedOnce.current = true;
        setLoaded(true);
      });
    return () => {
      isAwaited.current = false;
    };
  }, [isInFront]);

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

  const write = (text: string) => {
    isAwaited.current = false;
    setQuote(text);
  };

  return { mood: moodOf(mood), quote, isLoaded, choose, setQuote: write, saveQuote };
}
