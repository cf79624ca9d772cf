import { useState } from 'react';

import { parseJson } from '../../../../api/client/parseJson';
import { useBusy } from '../../../../hooks/useBusy';
import { useDraft } from '../../../../hooks/useDraft';

/**
 * A sheet to write something in. It opens with `start` or the draft, and closes once the service has answered.
 *
 *     const sheet = useWritingSheet(`quote ${salon.uuid}`, { text: '' });
 *     <Input value={sheet.values.text} onChangeText={(text) => sheet.change({ text })} />
 *     <Button label="Enregistrer" onPress={() => sheet.save(({ text }) => send(…))} />
 */
export function useWritingSheet<Values extends object>(name: string, start: Values) {
  const [isOpen, setOpen] = useState(false);
  // The salon may choose another book while the sheet is open: the text stays with the former book.
  const [opening, setOpening] = useState({ name, start });
  const [draft, write] = useDraft(opening.name);
  const [isSending, run] = useBusy();
  const typed = parseJson(draft) as Partial<Values> | undefined;
  const values = { ...opening.start, ...typed };

  const close = () => setOpen(false);
  return {
    isOpen,
    isSending,
    values,
    change: (changes: Partial<Values>) => write(JSON.stringify({ ...typed, ...changes })),
    open: () => {
      // A text that is still being sent stays in the sheet.
      if (!isSending) setOpening({ name, start });
      setOpen(true);
    },
    close,
    drop: () => {
      close();
      write('');
    },
    save: (send: (values: Values) => Promise<unknown>) =>
      run(async () => {
        if (await send(values)) write('');
        close();
      }),
  };
}

export type WritingSheetState<Values extends object> = ReturnType<typeof useWritingSheet<Values>>;
