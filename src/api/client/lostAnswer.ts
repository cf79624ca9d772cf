import type { Query } from '@tanstack/react-query';

import type { ApiResponse } from './api';
import { attempt } from './attempt';
import { queriesShowing, type Subject } from './changes';
import { queryClient } from './queryClient';

/** In so short a time nobody else has changed the same record. */
const FRESH = 2 * 60_000;
/** Before a change: the member waits for it already. */
const LONGEST_PREPARATION = 3000;
const LONGEST_LOOK = 10_000;

/** What a request gives within a time, or nothing. */
async function within<Answer>(time: number, ask: () => Promise<Answer>): Promise<Answer | null> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const patience = new Promise<null>((resolve) => {
    timer = setTimeout(resolve, time, null);
  });
  const answer = await Promise.race([attempt(ask), patience]);
  clearTimeout(timer);
  return answer;
}

type Fields = Record<string, unknown>;

/** All records in an answer: its rows, and what stands in them. */
function recordsIn(data: unknown): Fields[] {
  if (!data || typeof data !== 'object') return [];
  const inside = Object.values(data).flatMap(recordsIn);
  return Array.isArray(data) ? inside : [data as Fields, ...inside];
}

/**
 * Each request is a sign of life, and no change; and the service counts some times anew for each answer, so
 * the hour is enough.
 */
const written = (record: Fields) =>
  JSON.stringify(record, (key, value: unknown) => {
    if (/^last_(seen|active)/.test(key)) return undefined;
    return typeof value === 'string' && /^\d{4}-\d\d-\d\dT\d\d:/.test(value) ? value.slice(0, 13) : value;
  });

/** The records that only one of two answers has, or that read differently in them. */
function differences(before: unknown, now: unknown): Fields[] {
  const [old, current] = [before, now].map(
    (data) => new Map(recordsIn(data).map((record) => [written(record), record])),
  ) as [Map<string, Fields>, Map<string, Fields>];
  const onlyIn = (one: typeof old, other: typeof old) =>
    [...one].filter(([text]) => !other.has(text)).map(([, record]) => record);
  return [...onlyIn(current, old), ...onlyIn(old, current)];
}

/** "bookUuid" and "book_uuid" are one name. */
const plainName = (name: string) => name.replaceAll('_', '').toLowerCase();

/**
 * Whether most of the fields that were sent read the same in a record: the service may write a date or a price
 * in its own way. Nothing when the record has none of them.
 */
export function agrees(record: Fields, sent: Fields): boolean | undefined {
  const own = new Map(Object.entries(record).map(([name, value]) => [plainName(name), value]));
  const shared = Object.entries(sent).filter(([name]) => own.has(plainName(name)));
  const isSame = ([name, value]: [string, unknown]) => {
    const said = own.get(plainName(name));
    return JSON.stringify(said) === JSON.stringify(value) || (value !== null && Number(said) === Number(value));
  };
  return shared.length === 0 ? undefined : shared.filter(isSame).length * 2 > shared.length;
}

export interface Search<Answer> {
  /**
   * A list in which a new record stands, for changes that no page need show. It is asked for before the
   * change too, since an older record may read the same.
   */
  standsIn?: () => Promise<ApiResponse>;
  /** By which a new record is known, where a form with files is sent. */
  sent?: object;
  /** Another way to tell whether the change was made: gives its answer, or whether. */
  find?: () => Promise<Answer | boolean | undefined>;
}

/**
 * Remembers what the app shows of what is about to change. Should the answer get lost, `look` loads it
 * again and compares: a record that the request names now reads differently, or one that holds what was
 * sent has appeared.
 */
export async function watchOutcome<Answer extends ApiResponse>(
  subjects: Subject[],
  { path, body }: { path: string; body?: unknown },
  { standsIn, find, sent: known = body ?? {} }: Search<Answer>,
) {
  const sent = known as Fields;
  const sentIds = Object.entries(sent).flatMap(([name, value]) => (/id$/i.test(name) ? [String(value)] : []));
  const parts = path.split('/');
  // Of "/books/b1/copies/c1" the copy is meant.
  const id = parts.findLast((part) => /\d/.test(part));
  const names = [...(id ? [id] : parts), ...sentIds];
  const before = new Map(
    queriesShowing(subjects).flatMap((query) => {
      const { data, dataUpdatedAt, isInvalidated } = query.state;
      const isFresh = !isInvalidated && Date.now() - dataUpdatedAt < FRESH;
      return data === undefined ? [] : [[query, { data, isFresh }] as const];
    }),
  );
  const listBefore = standsIn && (await within(LONGEST_PREPARATION, standsIn));

  const isNamed = (record: Fields) =>
    Object.entries(record).some(
      ([name, value]) => /(id|key|code)$/i.test(name) && names.includes(String(value)),
    );

  /**
   * `isAbout`: all of the data belongs to what the request names. `isFresh`: a difference is this change, and
   * none that somebody made earlier.
   */
  function compare(
    known: unknown,
    now: unknown,
    { isAbout = false, isFresh = true } = {},
  ): ApiResponse | false | undefined {
    const tells = (record: Fields) => agrees(record, sent) ?? (isAbout || isNamed(record));
    const found = differences(known, now).find(tells);
    if (found && !isFresh && !agrees(found, sent)) return undefined;
    // A new record is the answer; one that was there before is only a sign.
    if (found) return { success: true, ...(agrees(found, sent) && !isNamed(found) && { data: found }) };
    // A record of its own that has the fields that were sent, with other values.
    const record = ((now as ApiResponse | null)?.data ?? now) as Fields;
    const isOther = !!record && !Array.isArray(record) && agrees(record, sent) === false;
    return isAbout || isOther || recordsIn(now).some(isNamed) ? false : undefined;
  }

  async function lookAt(queries: Query[]): Promise<ApiResponse | false | undefined> {
    const askedAt = Date.now();
    await queryClient.refetchQueries({ predicate: (query) => queries.includes(query) });
    const verdicts = queries
      .filter(({ state }) => state.dataUpdatedAt >= askedAt)
      .map((query) => {
        const isAbout = !!id && query.queryHash.includes(id);
        const { data, isFresh } = before.get(query)!;
        return compare(data, query.state.data, { isAbout, isFresh });
      });
    return verdicts.find(Boolean) ?? verdicts.find((verdict) => verdict === false);
  }

  async function search(): Promise<Answer | ApiResponse | boolean | undefined> {
    if (find) return find();
    if (standsIn) return listBefore?.success ? compare(listBefore, await standsIn()) ?? false : undefined;
    const queries = [...before.keys()];
    const inFront = await lookAt(queries.filter((query) => query.isActive()));
    return inFront ?? lookAt(queries.filter((query) => !query.isActive()));
  }

  return {
    startedAt: Date.now(),
    /** The answer to a change that was made, false for one that was not, nothing when nobody can tell. */
    async look(): Promise<Answer | false | undefined> {
      const found = await within(LONGEST_LOOK, search);
      return (found === true ? { success: true } : (found ?? undefined)) as Answer | false | undefined;
    },
  };
}
