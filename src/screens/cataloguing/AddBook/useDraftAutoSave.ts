import AsyncStorage from '@react-native-async-storage/async-storage';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { parseJson } from '../../../api/client/parseJson';

const PAUSE_MS = 800;

type Stored<Values> = Partial<Values> & { _savedAt?: number };

const isFilled = (value: unknown) => value != null && String(value).trim() !== '';
const ignoreFailure = () => undefined;

/**
 * Stores a form's values on the phone while the member types. `value` is the draft of an earlier visit.
 * It stays stored until the member changes the form, so that it is not lost before they decide about it.
 */
export function useDraftAutoSave<Values extends object>(key: string, values: Values) {
  const [value, setValue] = useState<Stored<Values> | null>(null);
  const [restored, setRestored] = useState(false);
  const pending = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** The form as it was when the draft was found: saving it would overwrite the draft. */
  const unsaved = useRef<string | null>(null);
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
          unsaved.current = readCurrent();
          setValue(stored as Stored<Values>);
        }
        setRestored(true);
      });
    return () => {
      isOpen = false;
    };
  }, [key]);

  useEffect(() => {
    if (!restored || current === unsaved.current) return;
    unsaved.current = null;
    pending.current = setTimeout(() => {
      const typed: object = JSON.parse(current);
      const change = Object.values(typed).some(isFilled)
        ? AsyncStorage.setItem(key, JSON.stringify({ ...typed, _savedAt: Date.now() }))
        : AsyncStorage.removeItem(key);
      change.catch(ignoreFailure);
    }, PAUSE_MS);
    return () => clearTimeout(pending.current);
  }, [restored, current, key]);

  const clear = () => {
    clearTimeout(pending.current);
    AsyncStorage.removeItem(key).then(() => setValue(null), ignoreFailure);
  };

  return { value, restored, clear };
}
