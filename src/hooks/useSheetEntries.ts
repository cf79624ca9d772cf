import { createContext, use, useEffect, useState } from 'react';

/** What is filled in in a sheet, from its opening until it is closed. */
export function createSheetEntries() {
  const values = new Map<string, unknown>();
  let isOpen = true;
  return {
    has: (name: string) => values.has(name),
    get: (name: string) => values.get(name),
    set: (name: string, value: unknown) => void values.set(name, value),
    isOpen: () => isOpen,
    close: () => {
      isOpen = false;
    },
  };
}

/** Given by the layer that the sheet stands on. */
export const SheetEntries = createContext<ReturnType<typeof createSheetEntries> | null>(null);

/**
 * `useState` for what is filled in inside a sheet. Phones take the contents of a sheet away while another
 * page is in front; the value is there again when the member comes back. `name` tells it from the
 * other values of the same sheet.
 */
export function useSheetState<Value>(name: string, start: () => Value) {
  const entries = use(SheetEntries);
  const [value, setValue] = useState<Value>(() =>
    entries?.has(name) ? (entries.get(name) as Value) : start(),
  );
  useEffect(() => entries?.set(name, value), [entries, name, value]);
  return [value, setValue] as const;
}
