import { createContext, use, useEffect, useState } from 'react';

export function createSheetEntries() {
  const values = new Map<string, unknown>();
  /** Texts as they were before the member changed them, by the name of their field. */
  const former = new Map<string, string>();
  let isOpen = true;
  return {
    has: (name: string) => values.has(name),
    get: (name: string) => values.get(name),
    set: (name: string, value: unknown) => void values.set(name, value),
    noteText: (field: string, before: string, now: string) => {
      const start = former.get(field) ?? before;
      if (now === start) former.delete(field);
      else former.set(field, start);
    },
    /** Whether closing the sheet would lose a text of several lines. */
    hasNewText: () => former.size > 0,
    /** Call this when the member cancels a form within the sheet. */
    giveUpTexts: () => former.clear(),
    isOpen: () => isOpen,
    close: () => {
      isOpen = false;
    },
  };
}

export const SheetEntries = createContext<ReturnType<typeof createSheetEntries> | null>(null);

/**
 * `useState` for sheets. A sheet unmounts while another page is in front; this value survives. `name` must be
 * unique in the sheet.
 */
export function useSheetState<Value>(name: string, start: () => Value) {
  const entries = use(SheetEntries);
  const [value, setValue] = useState<Value>(() =>
    entries?.has(name) ? (entries.get(name) as Value) : start(),
  );
  useEffect(() => entries?.set(name, value), [entries, name, value]);
  return [value, setValue] as const;
}
