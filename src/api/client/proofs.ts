import type { ApiResponse } from './api';
import { isSince } from './clock';
import { lastMember } from './lastMember';
import { madeByService } from './offlineStore';
import { answerOrThrow } from './queryClient';

/**
 * Asks the service whether a change was made, after its answer was lost. Gives true or the answer itself, false when it
 * was not, and undefined when the records do not tell. `sentAt` is when the change was sent, by `serviceTime`.
 *
 * Other members make similar changes meanwhile:
 * - A new record is the member's own if it says who made it and when, and has all that was sent.
 * - A record that was changed says all that was asked for, whoever did it.
 *
 * Where the records do not tell that much, a change has no proof, and the member is asked to look.
 */
export type Proof<Answer> = (sentAt: number) => Promise<Answer | boolean | undefined>;

/** The record, or the list, now says what was asked for. */
export const saysNow =
  <Data>(
    read: () => Promise<ApiResponse<Data>>,
    isDone: (data: Data, sentAt: number) => boolean | undefined,
  ): Proof<never> =>
  async (sentAt) => {
    const { data } = await answerOrThrow(read, '');
    return data && isDone(data, sentAt);
  };

interface Dated {
  uuid: string;
  created_at?: string | null;
}

/**
 * The list holds a record made since `sentAt`. `isIt` compares all that was sent; `me` is the member's uuid. The
 * service may write a record otherwise than it was sent: only a list without anything new shows that it was not made.
 */
export const hasNew =
  <Row extends Dated>(
    read: () => Promise<ApiResponse<Row[]>>,
    isIt: (row: Row, me: string | null, rows: Row[]) => boolean,
  ): Proof<ApiResponse<Row>> =>
  async (sentAt) => {
    const { data } = await answerOrThrow(read, '');
    const me = await lastMember();
    const isOlder = ({ created_at: at }: Row) => !!at && !isSince(at, sentAt);
    const news = data?.filter((row) => !isOlder(row) && !madeByService.has(row.uuid));
    const made = news?.find((row) => row.created_at && isIt(row, me, data!));
    if (made) return { success: true, data: made };
    return news?.length === 0 ? false : undefined;
  };

/** Whether the record says all that was sent. The service may write "nothing" as "", null, 0 or no field. */
export const agree = (...pairs: [said: unknown, sent: unknown][]) =>
  pairs.every(([said, sent]) => (said || null) === (sent || null));

/** The service may store a position with fewer decimals. */
const ROUNDING = 0.000001;

/** Null, an empty text or an empty list: the service may keep one for the other. */
const isEmpty = (value: unknown) => String(value ?? '') === '';

/** Whether the record has all of the sent values. The service writes some numbers and lists as text. */
export const hasValues = (record: object, sent: object) =>
  Object.entries(sent).every(([name, value]) => {
    const said = (record as Record<string, unknown>)[name];
    const empty = [said, value].filter(isEmpty).length;
    const isSameNumber = empty === 0 && Math.abs(Number(said) - Number(value)) < ROUNDING;
    return (
      empty === 2 || isSameNumber || [said, JSON.stringify(said)].includes(JSON.stringify(value))
    );
  });
