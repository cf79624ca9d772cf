import AsyncStorage from '@react-native-async-storage/async-storage';

import { inOneForm } from './oneForm';
import { parseJson } from './parseJson';

const PREFIX = 'tezi_cache_';
const DAY_MS = 24 * 3600 * 1000;
/** A relay member can hold thousands of books, and Android gives the store 6 MB in all. */
const MOST_ROWS = 100;

/** No name may begin with another name and "_": `evict` would count the answers of both together. */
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

/** Names under which the phone stores one record. All other names hold lists. */
const RECORDS: CacheName[] = [
  'book_detail',
  'espace_activity_summary',
  'espace_gamification',
  'messaging_allowed',
];

const isRecord = (data: unknown) => data instanceof Object && !Array.isArray(data);

/** Undefined when the answer is damaged: pages rely on its form. */
function checked(name: CacheName, data: unknown): unknown {
  if (RECORDS.includes(name)) return isRecord(data) ? data : undefined;
  return Array.isArray(data) && data.every(isRecord) ? data : undefined;
}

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

/** Null also for a row above 2 MB, which Android cannot read back. */
async function readEntry(key: string): Promise<Partial<CacheEntry> | null> {
  const entry = parseJson((await AsyncStorage.getItem(key).catch(() => null)) ?? '');
  return entry && typeof entry === 'object' ? entry : null;
}

const keysBeginningWith = async (start: string) =>
  (await AsyncStorage.getAllKeys()).filter((key) => key.startsWith(start));

/** Not in one read: that would fail for all as soon as Android cannot read one of them back. */
const readEach = (keys: string[]) =>
  Promise.all(keys.map(async (key) => ({ key, entry: await readEntry(key) })));

async function evict(name: CacheName, most: number): Promise<void> {
  const keys = await keysBeginningWith(`${PREFIX}${name}_`);
  if (keys.length <= most) return;
  const byAge = (await readEach(keys)).sort(
    (a, b) => (a.entry?.savedAt ?? 0) - (b.entry?.savedAt ?? 0),
  );
  await AsyncStorage.multiRemove(byAge.slice(0, keys.length - most).map(({ key }) => key));
}

/** Stores an answer on the phone, at most `maxEntries` of one name. Never fails. */
export async function saveCache(
  name: CacheName,
  data: unknown,
  { key, maxEntries = 50, ttl = DAY_MS }: SaveOptions = {},
): Promise<void> {
  try {
    const part = Array.isArray(data) ? data.slice(0, MOST_ROWS) : data;
    const entry: CacheEntry = { savedAt: Date.now(), ttl, data: part };
    await AsyncStorage.setItem(storageKey(name, key), JSON.stringify(entry));
    evict(name, maxEntries).catch(() => undefined);
  } catch {
    // When the phone's store is full, only this answer is missing offline.
  }
}

export async function loadCache<Data>(
  name: CacheName,
  { key }: { key?: string } = {},
): Promise<{ data: Data; stale: boolean; savedAt: number } | null> {
  const entry = await readEntry(storageKey(name, key));
  const data = checked(name, entry?.data);
  if (!entry || data === undefined) return null;
  const savedAt = entry.savedAt ?? 0;
  const stale = Date.now() - savedAt >= (entry.ttl || DAY_MS);
  return { data: inOneForm(data) as Data, stale, savedAt };
}

/** Removes answers that are unreadable or older than twice their lifetime, and gives their number. */
export async function cleanupExpired(): Promise<number> {
  try {
    const over = (await readEach(await keysBeginningWith(PREFIX))).filter(
      ({ entry }) => !entry || Date.now() - (entry.savedAt ?? 0) > 2 * (entry.ttl || DAY_MS),
    );
    if (over.length > 0) await AsyncStorage.multiRemove(over.map(({ key }) => key));
    return over.length;
  } catch {
    return 0;
  }
}

/** Deletes by name: an answer that cannot be read goes too. */
export async function clearCache(): Promise<void> {
  const keys = await keysBeginningWith(PREFIX).catch(() => []);
  if (keys.length > 0) await AsyncStorage.multiRemove(keys).catch(() => undefined);
}
