import { useRef, useState } from 'react';

import type { ApiResponse } from '../../../api/client';
import { failureOf } from '../../../api/errors';
import { preferences, type Preferences } from '../../../api/preferences';
import { currentSession } from '../../../api/session';
import { useAuth } from '../../../app/AuthProvider';
import { useToast } from '../../../feedback/ToastProvider';
import { useRecord } from '../../../hooks/useRecord';
import { useFailureToast } from '../../../hooks/useSend';
import { attempt } from '../../../utils/attempt';
import { DEFAULT_PREFERENCES } from '../../../utils/defaultPreferences';

type Changes = Partial<Preferences>;
type Key = keyof Preferences;

/** The member's own record carries them too. */
const IN_RECORD: Key[] = [
  'privacy_profile_visibility',
  'privacy_show_email',
  'privacy_show_phone',
];

const keysOf = (changes: Changes) => Object.keys(changes) as Key[];
const pick = (all: Changes, keys: Key[]): Changes =>
  Object.fromEntries(keys.map((key) => [key, all[key]]));
/** A flag may come back as true. */
const isSame = (one: unknown, other: unknown) => one === other || Number(one) === Number(other);

/** Saves follow one another, also those of a page that was left: the last choice is the one that stays. */
let sending: Promise<unknown> = Promise.resolve();

/** Sends both families of changes side by side. Gives what the service then holds, and the first failure. */
async function sendChanges(changes: Changes) {
  const isNotif = (key: Key) => key.startsWith('notif_');
  const families = [
    { save: preferences.saveNotifications, keys: keysOf(changes).filter(isNotif) },
    { save: preferences.savePrivacy, keys: keysOf(changes).filter((key) => !isNotif(key)) },
  ].filter(({ keys }) => keys.length > 0);
  const outcomes = await Promise.all(
    families.map(async ({ save, keys }): Promise<{ keys: Key[]; outcome: ApiResponse | Error }> => ({
      keys,
      outcome: await save(pick(changes, keys)).catch((error: Error) => error),
    })),
  );
  const isLost = outcomes.some(({ outcome }) => failureOf(outcome) === 'cut');
  // The service may have stored what it did not answer to.
  const told = isLost ? (await attempt(() => preferences.get({ retries: 0 })))?.data : undefined;
  const failed = outcomes.filter(({ keys, outcome }) => {
    const isRefused = outcome instanceof Error || !outcome.success;
    return isRefused && !keys.every((key) => told && isSame(told[key], changes[key]));
  });
  const refused = failed.flatMap(({ keys }) => keys);
  const stored = keysOf(changes).filter((key) => !refused.includes(key));
  return { held: { ...told, ...pick(changes, stored) }, failure: failed[0]?.outcome };
}

/**
 * The member's preferences. What is changed shows at once and is sent after a pause; of what the
 * service did not take, and of nothing else, the stored value shows again.
 */
export function usePreferences() {
  const { refreshUser } = useAuth();
  const { showToast } = useToast();
  const tellFailure = useFailureToast();
  const record = useRecord(['preferences'], () => sending.then(() => preferences.get()), {
    onlyNew: true,
  });
  const [unsaved, setUnsaved] = useState<Changes>({});
  const [isSaving, setSaving] = useState(false);
  const [isResetting, setResetting] = useState(false);
  const waiting = useRef<Changes>({});
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  /** Says how it went, unless another member has signed in meanwhile. */
  const send = async (changes: Changes, texts: { done: string; brief?: number; failure: string; refusal: string }) => {
    const session = currentSession();
    const { held, failure } = await sendChanges(changes);
    if (session !== currentSession()) return;
    record.change((known) => ({ ...known, ...held }));
    setUnsaved(waiting.current);
    if (IN_RECORD.some((key) => key in held)) void attempt(refreshUser);
    if (failure) tellFailure(failure, { refusal: texts.refusal, failure: () => texts.failure });
    else showToast(texts.done, 'success', texts.brief);
  };

  const save = async () => {
    const changes = waiting.current;
    waiting.current = {};
    if (keysOf(changes).length === 0) return;
    setSaving(true);
    await send(changes, {
      done: 'Préférences enregistrées',
      brief: 1500,
      refusal: "Échec de l'enregistrement.",
      failure: 'Échec réseau — préférences non enregistrées.',
    });
    setSaving(false);
  };

  const reset = async () => {
    await send(DEFAULT_PREFERENCES, {
      done: 'Préférences réinitialisées',
      refusal: 'Échec de la réinitialisation.',
      failure: 'Échec de la réinitialisation.',
    });
    setResetting(false);
  };

  /** Nothing is sent in the name of the next member. */
  const inTurn = (work: () => Promise<void>) => {
    const session = currentSession();
    sending = sending.then(() => (session === currentSession() ? work() : undefined));
  };

  return {
    /** Nothing until the service has told them. */
    shown: record.data && { ...record.data, ...unsaved },
    isLoading: record.isLoading,
    failure: record.failure,
    retry: record.retry,
    isSaving,
    isResetting,
    change: (changes: Changes, pause = 600) => {
      waiting.current = { ...waiting.current, ...changes };
      setUnsaved((known) => ({ ...known, ...changes }));
      clearTimeout(timer.current);
      timer.current = setTimeout(() => inTurn(save), pause);
    },
    /** What was still waiting is never sent. */
    reset: () => {
      clearTimeout(timer.current);
      waiting.current = {};
      setResetting(true);
      inTurn(reset);
    },
  };
}
