import { use, useEffect, useState } from 'react';

import { isSame } from '../api/client/saveOver';
import { haptic } from '../utils/haptic';
import { useBusy } from './useBusy';
import { SheetEntries, useSheetState } from './useSheetEntries';

export type FormErrors<Values> = Partial<Record<keyof Values, string>>;

interface Options<Values> {
  /** From the record, or empty. When the record changes, untouched fields follow. */
  start: Values;
  /** Errors in the order of the fields: the first one gets the focus. */
  check?: (values: Values) => FormErrors<Values>;
}

interface Focusable {
  focus: () => void;
}

/** These functions stay the same between renders, so that typing renders one field only. */
function createFields<Values extends object>(change: (changes: Partial<Values>) => void) {
  type Name = keyof Values;
  const elements = new Map<Name, Focusable | null>();
  const functionsOf = (name: Name) => ({
    ref: (element: Focusable | null) => void elements.set(name, element),
    onChangeText: (text: string) => change({ [name]: text } as Partial<Values>),
  });
  const known = new Map<Name, ReturnType<typeof functionsOf>>();
  let isOpen = false;
  return {
    of: (name: Name) => {
      const functions = known.get(name) ?? functionsOf(name);
      known.set(name, functions);
      return functions;
    },
    focus: (name: Name) => elements.get(name)?.focus(),
    isOpen: () => isOpen,
    open: () => {
      isOpen = true;
      return () => {
        isOpen = false;
      };
    },
  };
}

/**
 * Values, errors and sending. Give the component the record's id as its `key`, so that another record starts
 * a new form.
 *
 *     const form = useForm({ start: formOf(book), check });
 *     <Input label="Titre" {...form.field('title')} />
 *     const save = async () => {
 *       if (await form.submit((values) => send(() => books.update(uuid, values)))) close();
 *     };
 */
export function useForm<Values extends object>({ start, check }: Options<Values>) {
  type Name = keyof Values;
  const sheet = use(SheetEntries);
  const [typed, setTyped] = useSheetState<Partial<Values>>('form', () => ({}));
  const [saved, setSaved] = useState<{ over: Values; values: Values } | null>(null);
  const [errors, setErrors] = useState<FormErrors<Values>>({});
  const [isSending, run] = useBusy();
  const change = (changes: Partial<Values>) => {
    setTyped((known) => ({ ...known, ...changes }));
    const isElsewhere = ([name]: [string, unknown]) => !(name in changes);
    setErrors(
      (known) => Object.fromEntries(Object.entries(known).filter(isElsewhere)) as typeof known,
    );
  };
  const [fields] = useState(() => createFields<Values>(change));
  useEffect(() => fields.open(), [fields]);

  // Show the saved values until the record has been loaded again.
  if (saved && !isSame(start, saved.over)) setSaved(null);
  const base = saved?.values ?? start;
  // A field typed back to its old value counts as untouched.
  const isTyped = ([name, value]: [string, unknown]) => !isSame(value, base[name as Name]);
  if (!Object.entries(typed).every(isTyped)) {
    setTyped(Object.fromEntries(Object.entries(typed).filter(isTyped)) as typeof typed);
  }
  const values: Values = { ...base, ...typed };

  /** Returns the result of `save`, or null if it failed or the form has closed meanwhile. */
  const submit = async <Result>(
    save: (values: Values) => Promise<Result>,
  ): Promise<Result | null> => {
    const found = check?.(values) ?? {};
    setErrors(found);
    const first = Object.keys(found)[0] as Name | undefined;
    if (first !== undefined) {
      void haptic('warning');
      fields.focus(first);
      return null;
    }
    let result: Result | null = null;
    await run(async () => {
      result = await save(values);
    });
    // In a sheet, the form unmounts while another page is in front, but is still open.
    if (!result || !(fields.isOpen() || sheet?.isOpen())) return null;
    setSaved({ over: start, values });
    // Keep what was changed while sending, such as a picture.
    const isLater = ([name, value]: [string, unknown]) => !isSame(value, values[name as Name]);
    setTyped((known) => Object.fromEntries(Object.entries(known).filter(isLater)) as typeof known);
    return result;
  };

  return {
    values,
    errors,
    change,
    isSending,
    /** The `ref` for a `FormPlace`, which scrolls to the field if it has the first error. */
    refOf: (name: Name) => fields.of(name).ref,
    isDirty: Object.keys(typed).length > 0,
    field: (name: Name) => ({
      ...fields.of(name),
      value: String(values[name] ?? ''),
      error: errors[name],
      editable: !isSending,
    }),
    /** Without names, the whole form goes back to its first values, not to those saved last. */
    reset: (...names: Name[]) => {
      if (names.length === 0) setSaved(null);
      setTyped((known) => {
        const isKept = ([name]: [string, unknown]) =>
          names.length > 0 && !names.includes(name as Name);
        return Object.fromEntries(Object.entries(known).filter(isKept)) as typeof known;
      });
    },
    submit,
  };
}
