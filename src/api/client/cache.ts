import AsyncStorage from '@react-native-async-storage/async-storage';

import { inOneForm } from './oneForm';
import { parseJson } from './parseJson';

const PREFIX = 'tezi_cache_';
const DAY = 24 * 3600 * 1000;

/** No name may be another one followed by "_": `evict` would count their copies together. */
export type CacheName =
  | 'catalog'
  | 'book_detail'
  | 'borrows_mine'
  | 'books_mine'
  | 'messages'
  | 'messaging_allowed'
  | 'corvane_messages'
  | 'events_upcoming'
  | 'espace_gamification'
  | 'espace_activity_summary'
  | 'espace_activity_trend'
  | 'espace_my_events'
  | 'monthly_activity';

interface CacheEntry {
  savedAt: number;
  ttl: number;
  data: unknown;
}

interface SaveOptions {
  key?: string;
  maxEntries?: number;
  ttl?: number;
}

const storageKey = (name: CacheName, key = '') => PREFIX + name + (key && `_${key}`);

function readEntry(text: string | null | undefined): Partial<CacheEntry> | null {
  const entry = parseJson(text ?? '');
  return entry && typeof entry === 'object' ? entry : null;
}

async function evict(name: CacheName, most: number): Promise<void> {
  const start = `${PREFIX}${name}_`;
  const keys = (await AsyncStorage.getAllKeys()).filter((key) => key.startsWith(start));
  if (keys.length <= most) return;
  const byAge = (await AsyncStorage.multiGet(keys))
    .map(([key, text]) => ({ key, savedAt: readEntry(text)?.savedAt ?? 0 }))
    .sort((a, b) => a.savedAt - b.savedAt);
  await AsyncStorage.multiRemove(byAge.slice(0, keys.length - most).map(({ key }) => key));
}

/** Keeps a copy on the phone, at most `maxEntries` of one name. Never fails. */
export async function saveCache(
  name: CacheName,
  data: unknown,
  { key, maxEntries = 50, ttl = DAY }: SaveOptions = {},
): Promise<void> {
  try {
    const entry: CacheEntry = { savedAt: Date.now(), ttl, data };
    await AsyncStorage.setItem(storageKey(name, key), JSON.stringify(entry));
    evict(name, maxEntries).catch(() => undefined);
  } catch {
    // When the phone's store is full, only the offline copy is missing.
  }
}

/** `stale` once the copy's lifetime is over. */
export async function loadCache<Data>(
  name: CacheName,
  { key }: { key?: string } = {},
): Promise<{ data: Data; stale: boolean; savedAt: number } | null> {
  const text = await AsyncStorage.getItem(storageKey(name, key)).catch(() => null);
  const entry = readEntry(text);
  if (!entry || entry.data === undefined) return null;
  const savedAt = entry.savedAt ?? 0;
  const stale = Date.now() - savedAt >= (entry.ttl || DAY);
  return { data: inOneForm(entry.data) as Data, stale, savedAt };
}

async function removeEntries(isOver: (entry: Partial<CacheEntry> | null) => boolean) {
  try {
    const keys = (await AsyncStorage.getAllKeys()).filter((key) => key.startsWith(PREFIX));
    if (keys.length === 0) return 0;
    const over = (await AsyncStorage.multiGet(keys))
      .filter(([, text]) => isOver(readEntry(text)))
      .map(([key]) => key);
    await AsyncStorage.multiRemove(over);
    return over.length;
  } catch {
    return 0;
  }
}

/** Removes copies that are unreadable or older than twice their lifetime, and gives their number. */
export const cleanupExpired = () =>
  removeEntries((entry) => !entry || Date.now() - (entry.savedAt ?? 0) > 2 * (entry.ttl || DAY));

export const clearCache = () => removeEntries(() => true);
