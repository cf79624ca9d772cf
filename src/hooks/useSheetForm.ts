import { useState } from 'react';

/**
 * What is filled in in a sheet, which is open while there is an `opening`: each time it begins with the
 * values that belong to it. What the sheet was opened for comes third; it stays while the sheet leaves.
 */
export function useSheetForm<Opening extends object, Values extends object>(
  opening: Opening | null,
  valuesOf: (opening: Opening | null) => Values,
) {
  const [form, setForm] = useState(() => ({ opening, shown: opening, values: valuesOf(opening) }));
  if (opening !== form.opening) {
    setForm(opening ? { opening, shown: opening, values: valuesOf(opening) } : { ...form, opening });
  }
  const change = (changes: Partial<Values>) =>
    setForm((known) => ({ ...known, values: { ...known.values, ...changes } }));
  return [form.values, change, form.shown] as const;
}
