import AsyncStorage from '@react-native-async-storage/async-storage';

import { parseJson } from '../../../api/client/parseJson';

/** Kept on the phone alone, until somebody else signs in. */
type Note = 'session' | 'week' | 'goal-target' | 'goal-history' | 'mood-unsent';

const keyOf = (note: Note) => `tezi-reading-${note}`;

export async function readNote<Value>(note: Note): Promise<Value | undefined> {
  const text = await AsyncStorage.getItem(keyOf(note)).catch(() => null);
  return (parseJson(text ?? '') as Value | null) ?? undefined;
}

/** A full storage must not stop what the member is doing: failures are ignored. */
export const writeNote = (note: Note, value: unknown): Promise<void> =>
  AsyncStorage.setItem(keyOf(note), JSON.stringify(value)).catch(() => undefined);
