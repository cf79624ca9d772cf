import { useState } from 'react';

import type { ApiResponse } from '../../../api/client/api';
import { queryClient } from '../../../api/client/queryClient';
import { configuration } from '../../../api/configuration';
import { useToast } from '../../../feedback/useToast';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { useLeaveGuard } from '../../../hooks/useUnsavedChanges';
import { useLanguage } from '../../../i18n/LanguageProvider';

const KEY = ['admin', 'settings'];

type Typed = Readonly<Record<string, string>>;

export function useSettings() {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [typed, setTyped] = useState<Typed>({});
  const record = useRecord(KEY, configuration.settings, {
    freshFor: 0,
    shows: ['rules'],
  });

  const storedOf = (key: string) => record.data?.find((setting) => setting.key_name === key);
  const isDirty = Object.entries(typed).some(
    ([key, text]) => text !== String(storedOf(key)?.value ?? ''),
  );
  useLeaveGuard({ isDirty, isSending: false });

  const change = async (key: string, request: () => Promise<ApiResponse>, done?: string) => {
    const sent = typed[key];
    const answer = await send(
      async () => {
        const saved = await request();
        // Sending a change already reloads the list: wait for that, so that the row stays busy until it
        // shows the new value.
        if (saved.success)
          await queryClient.refetchQueries({ queryKey: KEY }, { cancelRefetch: false });
        return saved;
      },
      {
        key,
        refusal: t('admin.common.error'),
        failure: () => t('admin.common.networkError'),
      },
    );
    if (!answer) return;
    // Text typed while the request was on its way has not been saved: it stays.
    setTyped((known) =>
      known[key] === sent
        ? Object.fromEntries(Object.entries(known).filter(([name]) => name !== key))
        : known,
    );
    const message = done ?? answer.message;
    if (message) showToast(message);
  };

  return {
    record,
    settingOf: storedOf,
    typedFor: (key: string) => typed[key],
    isBusy,
    type: (key: string, text: string) => setTyped((known) => ({ ...known, [key]: text })),
    save: (key: string, done?: string) => {
      const value = typed[key];
      if (value === undefined) return;
      const request = async () => {
        const saved = await configuration.saveSetting(key, value);
        // The list may fail to load again, and would go on showing the old value.
        if (saved.success)
          record.change((all) =>
            all.map((row) => (row.key_name === key ? { ...row, value } : row)),
          );
        return saved;
      };
      void change(key, request, done);
    },
    reset: (key: string) => void change(key, () => configuration.resetSetting(key)),
  };
}
