import { use, useEffect, useState } from 'react';

import { haptic } from '../utils/haptic';
import { useBusy } from './useBusy';
import { SheetEntries, useSheetState } from './useSheetEntries';

export type FormErrors<Values> = Partial<Record<keyof Values, string>>;

interface Options<Values> {
  /** The record's values, or empty ones. Fields that the member has not touched follow them. */
  start: Values;
  /** What keeps the form from being sent, in the order of the fields. */
  check?: (values: Values) => FormErrors<Values>;
}

/** What a field of the form gives the focus to. */
interface Focusable {
  focus: () => void;
}

const isSame = (a: unknown, b: unknown) => a === b || JSON.stringify(a) === JSON.stringify(b);

/** The fields on the page. Their functions stay the same, so that typing draws one field only. */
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
 * Values, errors and the way to the service. Another record is another form: the component that
 * holds it gets the record's id as its `key`, and what is still being sent no longer reaches it.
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
  const change = (changes: Partial<Values>) => setTyped((known) => ({ ...known, ...changes }));
  const [fields] = useState(() => createFields<Values>(change));
  useEffect(() => fields.open(), [fields]);

  // What was saved holds until the record has been read again.
  if (saved && !isSame(start, saved.over)) setSaved(null);
  const base = saved?.values ?? start;
  // What is typed back to the record's own word follows it again.
  const isTyped = ([name, value]: [string, unknown]) => !isSame(value, base[name as Name]);
  if (!Object.entries(typed).every(isTyped)) {
    setTyped(Object.fromEntries(Object.entries(typed).filter(isTyped)) as typeof typed);
  }
  const values: Values = { ...base, ...typed };

  /** What `save` gave, if it succeeded while the form was still there: what follows is for the page. */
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
    // In a sheet, the form is still there behind another page.
    if (!result || !(fields.isOpen() || sheet?.isOpen())) return null;
    setSaved({ over: start, values });
    // A picture may have been chosen meanwhile.
    const isLater = ([name, value]: [string, unknown]) => !isSame(value, values[name as Name]);
    setTyped((known) => Object.fromEntries(Object.entries(known).filter(isLater)) as typeof known);
    return result;
  };

  return {
    values,
    errors,
    change,
    isSending,
    /** For a `FormPlace`: what has no text field comes into view when it is the first to correct. */
    refOf: (name: Name) => fields.of(name).ref,
    isDirty: Object.keys(typed).length > 0,
    /** For an `Input`: closed while the form is being sent, in focus when it is the first to correct. */
    field: (name: Name) => ({
      ...fields.of(name),
      value: String(values[name] ?? ''),
      error: errors[name],
      editable: !isSending,
    }),
    /** Lets these fields, or all of them, follow the record again. */
    reset: (...names: Name[]) =>
      setTyped((known) => {
        const isKept = ([name]: [string, unknown]) =>
          names.length > 0 && !names.includes(name as Name);
        return Object.fromEntries(Object.entries(known).filter(isKept)) as typeof known;
      }),
    submit,
  };
}
