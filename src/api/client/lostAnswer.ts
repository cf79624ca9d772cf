import type { Query } from '@tanstack/react-query';

import type { ApiResponse } from './api';
import { within } from './attempt';
import { queriesShowing, type Subject } from './changes';
import { queryClient } from './queryClient';

/** With an answer younger than this, a difference is our change and not somebody else's. */
const FRESH = 2 * 60_000;
/** The member waits while the list is loaded before a change. */
const LONGEST_PREPARATION = 3000;
const LONGEST_LOOK = 10_000;

type Fields = Record<string, unknown>;

/** All records in an answer, at any depth. */
function recordsIn(data: unknown): Fields[] {
  if (!data || typeof data !== 'object') return [];
  const inside = Object.values(data).flatMap(recordsIn);
  return Array.isArray(data) ? inside : [data as Fields, ...inside];
}

/** Fields that change when any member joins, writes or opens the app. */
const CHANGED_BY_ANYONE = /count|total|^last_(seen|acti|message)/i;

/** An empty list counts too: it may have held records before, or hold some later. */
const isListOfRecords = (value: unknown) =>
  Array.isArray(value) && value.every((entry) => entry instanceof Object);

/**
 * A record as text, for comparing. Without the lists in it, whose records are compared one by one, and
 * without minutes: the service works some times out anew for each answer.
 */
const comparableText = (record: Fields) =>
  JSON.stringify(record, (key, value: unknown) => {
    if (CHANGED_BY_ANYONE.test(key) || isListOfRecords(value)) return undefined;
    return typeof value === 'string' && /^\d{4}-\d\d-\d\dT\d\d:/.test(value)
      ? value.slice(0, 13)
      : value;
  });

/** Records that are missing from the other answer, or different there. */
function onlyIn(data: unknown, other: unknown): Fields[] {
  const texts = new Set(recordsIn(other).map(comparableText));
  return recordsIn(data).filter((record) => !texts.has(comparableText(record)));
}

const contentOf = (answer: unknown) => (answer as ApiResponse | null)?.data ?? answer;

/** "bookUuid" and "book_uuid" are one name. */
const plainName = (name: string) => name.replaceAll('_', '').toLowerCase();

/** The service may store a position with fewer decimals. */
const ROUNDING = 0.000001;

/**
 * Whether most of the sent fields are the same in the record: the service may write a date or a price in
 * its own way. Undefined when the record has none of them.
 */
export function agrees(record: Fields, sent: Fields): boolean | undefined {
  const own = new Map(Object.entries(record).map(([name, value]) => [plainName(name), value]));
  const shared = Object.entries(sent).filter(([name]) => own.has(plainName(name)));
  const isSame = ([name, value]: [string, unknown]) => {
    const said = own.get(plainName(name));
    const isSameNumber = value !== null && Math.abs(Number(said) - Number(value)) < ROUNDING;
    // The service gives some lists as their JSON text.
    return isSameNumber || [said, JSON.stringify(said)].includes(JSON.stringify(value));
  };
  return shared.length === 0 ? undefined : shared.filter(isSame).length * 2 > shared.length;
}

export interface Search<Answer> {
  /**
   * A list that will hold the new record, for when no page on the screen shows it. It is loaded before the
   * change too, since an older record may look the same.
   */
  appearsIn?: () => Promise<ApiResponse>;
  /** The fields of a form with files, by which the new record is recognised. */
  sent?: object;
  /** Another way to find out. Gives the answer to the change, or whether it was made. */
  find?: () => Promise<Answer | boolean | undefined>;
}

/**
 * Remembers the answers in memory that a change concerns. When the answer to the change is lost, `look`
 * loads them again and compares: the change was made if the record that it names is different, or if a
 * record with the sent fields has appeared.
 */
export async function watchOutcome<Answer extends ApiResponse>(
  subjects: Subject[],
  { path, body }: { path: string; body?: unknown },
  { appearsIn, find, sent: formFields }: Search<Answer>,
) {
  const sent = (formFields ?? body ?? {}) as Fields;
  const sentIds = Object.entries(sent).flatMap(([name, value]) =>
    /id$/i.test(name) ? [String(value)] : [],
  );
  const parts = path.split('/').filter(Boolean);
  // Of "/books/b1/copies/c1" the copy is meant.
  const id = parts.findLast((part) => /\d/.test(part));
  const names = [...(id ? [id] : parts), ...sentIds];
  const loaded = new Map(
    queriesShowing(subjects).flatMap((query) => {
      const { data, dataUpdatedAt, isInvalidated } = query.state;
      const isFresh = !isInvalidated && Date.now() - dataUpdatedAt < FRESH;
      return data === undefined ? [] : [[query, { data, isFresh }] as const];
    }),
  );
  const listBefore = appearsIn && (await within(LONGEST_PREPARATION, appearsIn));

  const isNamed = (record: Fields) =>
    Object.entries(record).some(
      ([name, value]) => /(id|key|key_name|code)$/i.test(name) && names.includes(String(value)),
    );

  /**
   * `isAbout`: the data are all about the record that the request names. `isFresh`: they were loaded so
   * recently that a difference must be our change.
   */
  function compare(
    before: unknown,
    now: unknown,
    { isAbout, isFresh }: { isAbout: boolean; isFresh: boolean },
  ): ApiResponse | false | undefined {
    // A row may be another member's. Only after a form with files, which cannot be compared, it has to do.
    const isOwn = (record: Fields) =>
      body instanceof FormData ||
      [before, now].some((data) => data === record || contentOf(data) === record);
    const tells = (record: Fields) =>
      agrees(record, sent) ?? (isNamed(record) || (isAbout && isOwn(record)));
    const found = [...onlyIn(now, before), ...onlyIn(before, now)].find(tells);
    if (found && !isFresh && !agrees(found, sent)) return undefined;
    // A new record is given as the answer. A changed one only proves the change.
    if (found)
      return { success: true, ...(agrees(found, sent) && !isNamed(found) && { data: found }) };
    // The member's own record, named by no id, has other values in the sent fields: the change was not made.
    const record = contentOf(now) as Fields;
    const isOther = !id && !!record && !Array.isArray(record) && agrees(record, sent) === false;
    return isAbout || isOther || recordsIn(now).some(isNamed) ? false : undefined;
  }

  async function lookAt(queries: Query[]): Promise<ApiResponse | false | undefined> {
    const answersBefore = new Map(queries.map((query) => [query, query.state.dataUpdateCount]));
    await queryClient.refetchQueries({ predicate: (query) => answersBefore.has(query) });
    const verdicts = queries
      .filter((query) => query.state.dataUpdateCount > answersBefore.get(query)!)
      .map((query) => {
        const isAbout = !!id && query.queryHash.includes(id);
        const { data, isFresh } = loaded.get(query)!;
        return compare(data, query.state.data, { isAbout, isFresh });
      });
    return verdicts.find(Boolean) ?? verdicts.find((verdict) => verdict === false);
  }

  async function searchList(
    load: () => Promise<ApiResponse>,
  ): Promise<ApiResponse | false | undefined> {
    const list = listBefore?.success && (await load());
    if (!list || !list.success) return undefined;
    const record = onlyIn(list, listBefore).find((each) => agrees(each, sent) ?? isNamed(each));
    return !!record && { success: true, data: record };
  }

  async function search(): Promise<Answer | ApiResponse | boolean | undefined> {
    if (find) return find();
    if (appearsIn) return searchList(appearsIn);
    const queries = [...loaded.keys()];
    const inFront = await lookAt(queries.filter((query) => query.isActive()));
    return inFront ?? lookAt(queries.filter((query) => !query.isActive()));
  }

  return {
    startedAt: Date.now(),
    /** The answer if the change was made, false if it was not, undefined if nothing can tell. */
    async look(): Promise<Answer | false | undefined> {
      const found = await within(LONGEST_LOOK, search);
      return (found === true ? { success: true } : (found ?? undefined)) as
        Answer | false | undefined;
    },
  };
}
