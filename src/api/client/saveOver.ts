import { whileSignedIn } from '../../platform/device/signedIn';
import type { ApiResponse } from './api';
import { within } from './attempt';

/** What a member has typed into the form of a record that colleagues edit too. */
export interface Edit<Item, Fields> {
  /** The record that the form started from. */
  before: Item;
  typed: Fields;
  /** Reads from a record the fields that are sent, written as in `typed`. */
  fieldsOf: (item: Item) => Fields;
}

/** What a form has sent so far, by the record that it started from. */
const sentFrom = new WeakMap<object, object[]>();

/** The member can't type while the record is read. */
const LONGEST_READ_MS = 15_000;

export const isSame = (a: unknown, b: unknown) =>
  a === b || JSON.stringify(a) === JSON.stringify(b);

/**
 * Saves a record that the service takes only whole. It is read again first, and only the fields that the
 * member has changed are laid over it: what colleagues saved while the form was open stays. Where it can't be
 * read, the record that the form opened with has to do.
 */
export async function saveOver<Item extends object, Fields extends object, Data>(
  read: () => Promise<ApiResponse<Item>>,
  { before, typed, fieldsOf }: Edit<Item, Fields>,
  save: (fields: Fields) => Promise<ApiResponse<Data>>,
): Promise<ApiResponse<Data, { saved: Fields }>> {
  const known = await whileSignedIn(within(LONGEST_READ_MS, read));
  const latest = (known?.success && known.data) || before;
  const old = fieldsOf(before);
  const sent = [...((sentFrom.get(before) ?? []) as Fields[]), typed];
  sentFrom.set(before, sent);
  // The service may have stored an earlier save that failed: a field that the member has set back since is sent too.
  const isTyped = ([name]: [string, unknown]) =>
    sent.some((fields) => !isSame(fields[name as keyof Fields], old[name as keyof Fields]));
  const changes = Object.fromEntries(Object.entries(typed).filter(isTyped));
  const saved = { ...fieldsOf(latest), ...changes };
  const outcome = await save(saved);
  if (outcome.success) sentFrom.delete(before);
  return { ...outcome, saved };
}

/** For `saveOver`, where the service gives the record only within its list. */
export const readInList =
  <Item>(list: () => Promise<ApiResponse<Item[]>>, isIt: (item: Item) => boolean) =>
  async (): Promise<ApiResponse<Item>> => {
    const { data, ...answer } = await list();
    return { ...answer, data: data?.find(isIt) };
  };
