import { useState } from 'react';

/**
 * Form values of a sheet that is open while `opening` is set. Returns the values, a function to change them,
 * and the last `opening`, which the sheet still shows while it closes.
 */
export function useSheetForm<Opening extends object, Values extends object>(
  opening: Opening | null,
  valuesOf: (opening: Opening | null) => Values,
) {
  const [form, setForm] = useState(() => ({ opening, shown: opening, values: valuesOf(opening) }));
  if (opening !== form.opening) {
    setForm(
      opening ? { opening, shown: opening, values: valuesOf(opening) } : { ...form, opening },
    );
  }
  const change = (changes: Partial<Values>) =>
    setForm((known) => ({ ...known, values: { ...known.values, ...changes } }));
  return [form.values, change, form.shown] as const;
}
