import AsyncStorage from '@react-native-async-storage/async-storage';
import {
  createContext,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
  type ReactNode,
} from 'react';

import { parseJson } from '../api/client/parseJson';
import { featureFlags, isOffAtFirst, isSwitchedOn } from '../api/featureFlags';
import { useForeground } from '../hooks/useForeground';

const CACHE_KEY = 'tezi_feature_flags_cache';
const FRESH_FOR_MS = 300000;

const FLAG_KEYS = [
  'borrows_paused',
  'homescreen_reading_today',
  'homescreen_reading_challenge',
  'homescreen_book_wishlist',
  'homescreen_author_spotlight',
  'skip_otp_verification',
  'profile_avatar_edit',
] as const;

type Flags = Readonly<Record<string, boolean>>;

interface CachedFlags {
  flags: Flags;
  fetchedAt: number;
}

interface FeatureFlagsValue {
  flags: Flags;
  isEnabled: (key: string) => boolean;
  loading: boolean;
  refresh: () => Promise<void>;
}

const isOn = (flags: Flags, key: string) => flags[key] ?? !isOffAtFirst(key);

async function readCache(): Promise<CachedFlags | null> {
  const text = await AsyncStorage.getItem(CACHE_KEY).catch(() => null);
  const cached = parseJson(text ?? '') as Partial<CachedFlags> | null | undefined;
  return cached?.flags ? { flags: cached.flags, fetchedAt: cached.fetchedAt ?? 0 } : null;
}

/** A phone whose clock was once ahead must not keep its flags for years, hence the absolute value. */
const isFresh = ({ fetchedAt }: CachedFlags, now: number) =>
  Math.abs(now - fetchedAt) < FRESH_FOR_MS;

/** Null when the answer says nothing about the switches. */
async function fetchFlags(): Promise<Flags | null> {
  const { success, data, degraded } = await featureFlags.list();
  if (!success || !Array.isArray(data)) return degraded === true ? {} : null;
  const flags = Object.fromEntries(
    data
      .filter((flag) => typeof flag?.flagKey === 'string')
      .map((flag) => [flag.flagKey, isSwitchedOn(flag)]),
  );
  const cached: CachedFlags = { flags, fetchedAt: Date.now() };
  await AsyncStorage.setItem(CACHE_KEY, JSON.stringify(cached)).catch(() => undefined);
  return flags;
}

async function loadFlags(isForced: boolean): Promise<Flags | null> {
  const cached = await readCache();
  if (cached && !isForced && isFresh(cached, Date.now())) return cached.flags;
  return fetchFlags().catch(() => cached?.flags ?? null);
}

const FeatureFlagsContext = createContext<FeatureFlagsValue>({
  flags: {},
  isEnabled: (key) => isOn({}, key),
  loading: false,
  refresh: async () => undefined,
});

export const useFeatureFlags = () => useContext(FeatureFlagsContext);

export function FeatureFlagsProvider({ children }: { children: ReactNode }) {
  const [flags, setFlags] = useState<Flags>({});
  const [loading, setLoading] = useState(true);
  const running = useRef<Promise<void> | null>(null);
  const isWantedAgain = useRef(false);

  const loadUntilNew = async (isForced: boolean) => {
    do {
      const known = await loadFlags(isForced || isWantedAgain.current);
      if (known) setFlags(Object.fromEntries(FLAG_KEYS.map((key) => [key, isOn(known, key)])));
      setLoading(false);
      // A refresh was asked for during the request, whose answer may be too old: ask again.
      isForced = isWantedAgain.current;
      isWantedAgain.current = false;
    } while (isForced);
    running.current = null;
  };
  const load = (isForced: boolean): Promise<void> => {
    if (running.current) {
      if (isForced) isWantedAgain.current = true;
      return running.current;
    }
    const started = loadUntilNew(isForced);
    running.current = started;
    return started;
  };

  const start = useEffectEvent(() => load(false));
  useEffect(() => void start(), []);
  // Loans may have been paused while the app was in the background.
  useForeground(() => void load(true));

  const value: FeatureFlagsValue = {
    flags,
    isEnabled: (key) => isOn(flags, key),
    loading,
    refresh: () => load(true),
  };
  return <FeatureFlagsContext value={value}>{children}</FeatureFlagsContext>;
}
