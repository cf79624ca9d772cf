import { useRef, useState } from 'react';

import type { ApiResponse } from '../../../api/client/api';
import { isDone, outcomeOf } from '../../../api/client/attempt';
import { preferences, type Preferences } from '../../../api/preferences';
import { useToast } from '../../../feedback/useToast';
import { useRecord } from '../../../hooks/useRecord';
import { useFailureToast } from '../../../hooks/useSend';
import { inOrder } from '../../../platform/device/signedIn';
import { DEFAULT_PREFERENCES } from '../../../utils/defaultPreferences';

type Changes = Partial<Preferences>;
type Key = keyof Preferences;

const keysOf = (changes: Changes) => Object.keys(changes) as Key[];
const pick = (all: Changes, keys: Key[]): Changes =>
  Object.fromEntries(keys.map((key) => [key, all[key]]));

/** One save at a time, even after the page was left: an earlier choice must not arrive last. */
const inTurn = inOrder();

interface Family {
  keys: Key[];
  save: (changes: Changes) => Promise<ApiResponse>;
}

function familiesOf(changes: Changes): Family[] {
  const isNotif = (key: Key) => key.startsWith('notif_');
  const keys = keysOf(changes);
  return [
    { keys: keys.filter(isNotif), save: preferences.saveNotifications },
    { keys: keys.filter((key) => !isNotif(key)), save: preferences.savePrivacy },
  ].filter((family) => family.keys.length > 0);
}

async function sendChanges(changes: Changes) {
  const outcomes = await Promise.all(
    familiesOf(changes).map(async ({ keys, save }) => ({
      keys,
      outcome: await outcomeOf(save(pick(changes, keys))),
    })),
  );
  const failed = outcomes.filter(({ outcome }) => !isDone(outcome));
  const refused = failed.flatMap(({ keys }) => keys);
  const stored = keysOf(changes).filter((key) => !refused.includes(key));
  return { accepted: pick(changes, stored), failure: failed[0]?.outcome };
}

interface Texts {
  done: string;
  duration?: number;
  refusal: string;
  failure: string;
}

const SAVING: Texts = {
  done: 'Préférences enregistrées',
  duration: 1500,
  refusal: "Échec de l'enregistrement.",
  failure: 'Échec réseau — préférences non enregistrées.',
};
const RESETTING: Texts = {
  done: 'Préférences réinitialisées',
  refusal: 'Échec de la réinitialisation.',
  failure: 'Échec de la réinitialisation.',
};

/**
 * A change shows at once and is sent after a pause. Where the service refuses it, the stored value
 * shows again.
 */
export function usePreferences() {
  const { showToast } = useToast();
  const tellFailure = useFailureToast();
  const record = useRecord(
    ['preferences'],
    () => inTurn(async () => undefined).then(preferences.get),
    {
      onlyNew: true,
    },
  );
  const [unsaved, setUnsaved] = useState<Changes>({});
  const [isSaving, setSaving] = useState(false);
  const [isResetting, setResetting] = useState(false);
  const waiting = useRef<Changes>({});
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const send = async (changes: Changes, { done, duration, refusal, failure: text }: Texts) => {
    const { accepted, failure } = await sendChanges(changes);
    record.change((known) => ({ ...known, ...accepted }));
    setUnsaved(waiting.current);
    if (failure) tellFailure(failure, { refusal, failure: () => text });
    else showToast(done, 'success', duration);
  };

  const save = async () => {
    const changes = waiting.current;
    waiting.current = {};
    if (keysOf(changes).length === 0) return;
    setSaving(true);
    await send(changes, SAVING);
    setSaving(false);
  };

  const reset = async () => {
    await send(DEFAULT_PREFERENCES, RESETTING);
    setResetting(false);
  };

  return {
    shown: record.data && { ...record.data, ...unsaved },
    isLoading: record.isLoading,
    failure: record.failure,
    retry: record.retry,
    isSaving,
    isResetting,
    change: (changes: Changes, pauseMs = 600) => {
      waiting.current = { ...waiting.current, ...changes };
      setUnsaved((known) => ({ ...known, ...changes }));
      clearTimeout(timer.current);
      timer.current = setTimeout(() => void inTurn(save), pauseMs);
    },
    reset: () => {
      clearTimeout(timer.current);
      waiting.current = {};
      setResetting(true);
      void inTurn(reset);
    },
  };
}
