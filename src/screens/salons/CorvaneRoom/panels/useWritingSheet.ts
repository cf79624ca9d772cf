import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';

import { useBusy } from '../../../../hooks/useBusy';
import { useAuth } from '../../../../session/AuthProvider';

/**
 * A sheet to write something in. It opens with `start`, and closes once the service has answered.
 * A text that was not sent is there again at the next opening, also after a visit to another tab.
 *
 *     const sheet = useWritingSheet(['quote', salon.uuid], { text: '' });
 *     <Input value={sheet.values.text} onChangeText={(text) => sheet.change({ text })} />
 *     <Button label="Enregistrer" onPress={() => sheet.save(({ text }) => send(…))} />
 */
export function useWritingSheet<Values extends object>(name: readonly unknown[], start: Values) {
  const cache = useQueryClient();
  const { user } = useAuth();
  const queryKey = ['unsent salon text', user?.uuid, ...name];
  const [isOpen, setOpen] = useState(false);
  const [values, setValues] = useState(start);
  const [isSending, run] = useBusy();

  const close = () => setOpen(false);
  const keep = (written: Values) => void cache.setQueryData(queryKey, written);
  return {
    isOpen,
    isSending,
    values,
    change: (changes: Partial<Values>) => setValues((known) => ({ ...known, ...changes })),
    open: () => {
      // A text that is still being sent stays in the sheet.
      if (!isSending) setValues(cache.getQueryData<Values>(queryKey) ?? start);
      cache.removeQueries({ queryKey, exact: true });
      setOpen(true);
    },
    close,
    keep,
    save: (send: (values: Values) => Promise<unknown>) =>
      run(async () => {
        if (!(await send(values))) keep(values);
        close();
      }),
  };
}

export type WritingSheetState<Values extends object> = ReturnType<typeof useWritingSheet<Values>>;
