import { useState } from 'react';

/**
 * What is filled in in a sheet. `opening` is another object each time that the sheet opens, and null
 * while it is closed: each opening begins with the values that belong to it. What the sheet was opened
 * for comes third; it stays while the sheet leaves.
 */
export function useSheetForm<Opening extends object, Values extends object>(
  opening: Opening | null,
  valuesOf: (opening: Opening | null) => Values,
) {
  const [form, setForm] = useState(() => ({ of: opening, values: valuesOf(opening) }));
  if (opening && form.of !== opening) setForm({ of: opening, values: valuesOf(opening) });
  const change = (changes: Partial<Values>) =>
    setForm((known) => ({ ...known, values: { ...known.values, ...changes } }));
  return [form.values, change, form.of] as const;
}
