import AsyncStorage from '@react-native-async-storage/async-storage';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { parseJson } from '../../../utils/parseJson';

const PAUSE = 800;

type Stored<Values> = Partial<Values> & { _savedAt?: number };

const isFilled = (value: unknown) => value != null && String(value).trim() !== '';
const ignoreFailure = () => undefined;

/**
 * Keeps a form's values on the phone while the member types, and reads what was kept before.
 * `value` stands until the values change: a draft found at opening is not lost before the member
 * was asked about it.
 */
export function useDraftAutoSave<Values extends object>(key: string, values: Values) {
  const [value, setValue] = useState<Stored<Values> | null>(null);
  const [restored, setRestored] = useState(false);
  const pending = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** The values that are not to be saved, since they say less than what is stored. */
  const held = useRef<string | null>(null);
  const current = JSON.stringify(values);
  const readCurrent = useEffectEvent(() => current);

  useEffect(() => {
    let isOpen = true;
    void AsyncStorage.getItem(key)
      .catch(() => null)
      .then((text) => {
        if (!isOpen) return;
        const stored = text ? parseJson(text) : null;
        if (stored && typeof stored === 'object') {
          held.current = readCurrent();
          setValue(stored as Stored<Values>);
        }
        setRestored(true);
      });
    return () => {
      isOpen = false;
    };
  }, [key]);

  useEffect(() => {
    if (!restored || current === held.current) return;
    held.current = null;
    pending.current = setTimeout(() => {
      const typed: object = JSON.parse(current);
      const change = Object.values(typed).some(isFilled)
        ? AsyncStorage.setItem(key, JSON.stringify({ ...typed, _savedAt: Date.now() }))
        : AsyncStorage.removeItem(key);
      change.catch(ignoreFailure);
    }, PAUSE);
    return () => clearTimeout(pending.current);
  }, [restored, current, key]);

  const clear = () => {
    clearTimeout(pending.current);
    AsyncStorage.removeItem(key).then(() => setValue(null), ignoreFailure);
  };

  return { value, restored, clear };
}
