import type { Query } from '@tanstack/react-query';

import { attempt } from '../utils/attempt';
import { queriesShowing, type Subject } from './changes';
import { queryClient } from './queryClient';
import { serviceTime } from './transport';

/** A member waits for the answer itself already. */
const LONGEST_LOOK = 10_000;
/** The service writes its times in whole seconds. */
const ROUNDING = 2000;

type Fields = Record<string, unknown>;
export type IsNew = (record: { uuid?: string; created_at?: string | null }) => boolean;

/** All records in an answer: its rows, and what stands in them. */
function recordsIn(data: unknown): Fields[] {
  if (!data || typeof data !== 'object') return [];
  const inside = Object.values(data).flatMap(recordsIn);
  return Array.isArray(data) ? inside : [data as Fields, ...inside];
}

/** Each request is a sign of life, and no change. */
const written = (record: Fields) =>
  JSON.stringify(record, (key, value: unknown) => (/^last_(seen|active)/.test(key) ? undefined : value));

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

/** Fields that were sent and that the record has too: do they agree? Nothing when it has none of them. */
function agrees(record: Fields, sent: Fields): boolean | undefined {
  const own = new Map(Object.entries(record).map(([name, value]) => [plainName(name), value]));
  const shared = Object.entries(sent).filter(([name]) => own.has(plainName(name)));
  if (shared.length === 0) return undefined;
  return shared.every(([name, value]) => {
    const said = own.get(plainName(name));
    return String(said) === String(value) || Number(said) === Number(value) || written(said as Fields) === written(value as Fields);
  });
}

/**
 * Remembers what the app shows of what is about to change. Should the answer get lost, `find` loads it
 * again and compares: a record that the request names now reads differently, or one that holds what was
 * sent has appeared.
 */
export function watchOutcome(subjects: Subject[], path: string, body: unknown) {
  const sent = (body ?? {}) as Fields;
  const since = serviceTime() - ROUNDING;
  const before = new Map(queriesShowing(subjects).map((query) => [query, query.state.data]));
  const ids = path.split('/').filter((part) => /\d/.test(part));

  const isNamed = (record: Fields) =>
    Object.entries(record).some(([name, value]) => /id$/i.test(name) && ids.includes(String(value)));

  /** True when one of these queries tells of the change, false when one shows that it was not made. */
  async function compare(queries: Query[]): Promise<boolean | undefined> {
    const askedAt = Date.now();
    await queryClient.refetchQueries({ predicate: (query) => queries.includes(query) });
    let verdict: boolean | undefined;
    for (const query of queries) {
      if (query.state.dataUpdatedAt < askedAt) continue;
      const isAbout = ids.some((id) => query.queryHash.includes(id));
      const changed = differences(before.get(query), query.state.data);
      const isMade = changed.some((record) => agrees(record, sent) ?? (isAbout || isNamed(record)));
      if (isMade) return true;
      if (isAbout || recordsIn(query.state.data).some(isNamed)) verdict = false;
    }
    return verdict;
  }

  async function look(): Promise<boolean | undefined> {
    const queries = [...before.keys()];
    const inFront = await compare(queries.filter((query) => query.isActive()));
    return inFront ?? compare(queries.filter((query) => !query.isActive()));
  }

  const knownUuids = () => new Set([...before.values()].flatMap(recordsIn).map(({ uuid }) => uuid));
  const isNew: IsNew = ({ uuid, created_at: at }) =>
    at ? Date.parse(at) >= since : !knownUuids().has(uuid);

  return {
    /** Nothing when it cannot be told. */
    async find<Answer>(
      ask: (isNew: IsNew) => Promise<Answer | boolean | undefined> = look,
    ): Promise<Answer | boolean | undefined> {
      let timer: ReturnType<typeof setTimeout> | undefined;
      const patience = new Promise<null>((resolve) => {
        timer = setTimeout(resolve, LONGEST_LOOK, null);
      });
      const found = await Promise.race([attempt(() => ask(isNew)), patience]);
      clearTimeout(timer);
      return found ?? undefined;
    },
  };
}
