import { useState, useSyncExternalStore } from 'react';
import { Platform, Share, type ShareContent } from 'react-native';

/** The gallery answers while it is still leaving the screen. */
const LEAVES_MS = 700;

let state: 'closed' | 'open' | 'leaving' = 'closed';
const watchers = new Set<() => void>();

function become(next: typeof state): void {
  state = next;
  for (const tell of [...watchers]) tell();
}

/**
 * Whether the gallery, the camera or the share sheet lies over the app. On iPhones, no window may
 * open or close beneath it: see `Window`. Elsewhere always false.
 */
const isSystemWindowOpen = () => state !== 'closed';

function watch(watcher: () => void): () => void {
  watchers.add(watcher);
  return () => void watchers.delete(watcher);
}

export const useSystemWindow = () =>
  useSyncExternalStore(watch, isSystemWindowOpen, isSystemWindowOpen);

/** For changes that remove pages with their sheets and dialogs: waits until no system window is open. */
export function afterSystemWindow(change: () => void): void {
  if (!isSystemWindowOpen()) {
    change();
    return;
  }
  const stop = watch(() => {
    if (isSystemWindowOpen()) return;
    stop();
    change();
  });
}

/** For a value that decides which pages there are: keeps the old one while a system window is open. */
export function useAfterSystemWindow<Value>(value: Value): Value {
  const isCovered = useSystemWindow();
  const [shown, setShown] = useState(value);
  if (isCovered || shown === value) return shown;
  setShown(value);
  return value;
}

function leave(): void {
  if (state !== 'open') return;
  become('leaving');
  setTimeout(() => become('closed'), LEAVES_MS);
}

/** Some share sheets never answer. A touch in the app shows that none is open. */
export const noteTouch = leave;

/**
 * `show` opens a window of the phone's own, and answers when the member is done with it. Null for a
 * second tap, while the window is on its way.
 */
export async function inSystemWindow<Answer>(show: () => Promise<Answer>): Promise<Answer | null> {
  if (Platform.OS !== 'ios') return show();
  if (state === 'leaving') await new Promise<void>(afterSystemWindow);
  if (state === 'open') return null;
  become('open');
  return show().finally(leave);
}

export const openShareSheet = (content: ShareContent) => inSystemWindow(() => Share.share(content));
