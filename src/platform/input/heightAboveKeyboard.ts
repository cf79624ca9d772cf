import { useSyncExternalStore } from 'react';
import { Keyboard, Platform, type KeyboardEvent } from 'react-native';

let room: number | null = null;
const watchers = new Set<() => void>();

function change(event: KeyboardEvent, next: number | null) {
  // On iPhones, the page makes room at the same speed as the keyboard opens.
  Keyboard.scheduleLayoutAnimation(event);
  room = next;
  for (const tell of watchers) tell();
}

const when = Platform.OS === 'ios' ? 'Will' : 'Did';
// A floating keyboard covers nothing: Android reports it without a height, iPads as hidden.
Keyboard.addListener(`keyboard${when}Show`, (event) =>
  change(event, event.endCoordinates.height > 0 ? event.endCoordinates.screenY : null),
);
Keyboard.addListener(`keyboard${when}Hide`, (event) => change(event, null));

function watch(tell: () => void): () => void {
  watchers.add(tell);
  return () => void watchers.delete(tell);
}
const read = () => room;

/** Null while the on-screen keyboard is closed. */
export const useHeightAboveKeyboard = (): number | null => useSyncExternalStore(watch, read, read);
