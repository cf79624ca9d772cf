import { hasConnection } from '../../platform/device/network';
import { currentSession, whileSignedIn } from '../../platform/device/signedIn';
import { api, type ApiResponse, type RequestOptions } from './api';
import { outcomeOf, within } from './attempt';
import { showChanged, tellChanged, type Subject } from './reloads';
import { serviceTime } from './clock';
import {
  failureOf,
  mayBeMade,
  NetworkError,
  UnknownOutcomeError,
  UnreadableError,
  type Failure,
} from './errors';
import type { Proof } from './proofs';

interface Options<Answer> extends Pick<RequestOptions, 'namesSession' | 'asWritten'> {
  /** Asks the service whether the change was made, after its answer was lost. */
  proof?: Proof<Answer>;
  /** Where no page shows the change: what the member reads after a lost answer. */
  lost?: string;
  look?: Look;
}

/**
 * Reads the record before a change is sent, since others may have changed it meanwhile. `saysNow` makes such a look.
 * - True: the record is already as wanted, and nothing is sent.
 * - A sentence for the member: the record has changed, and nothing is sent.
 * - Undefined: the change is sent. A refused look gives this too, since the service then decides by itself. It throws
 *   only where a blind request would do harm, such as one that toggles a like.
 */
type Look = (now: number) => Promise<boolean | string | Error | undefined>;

/** For `lost`, where somebody answers the member later: a request to the association, for example. */
export const ANSWER_COMES =
  "Erreur réseau. Votre envoi est peut-être arrivé : attendez une réponse, et recommencez seulement s'il n'en vient pas.";
/** For `lost`, where the service gives the same code to the same request. */
export const CODE_AGAIN = 'Erreur réseau. Recommencez pour obtenir le code.';

/** When changes were sent that may or may not have been made, by member, address and content. */
const inDoubt = new Map<string, number>();
const LONGEST_DOUBT = 5 * 60_000;
/** In milliseconds, after a lost answer: the member has waited for that one already. */
export const LONGEST_LOOK = 10_000;
/** In milliseconds, for looks and proofs before a change is sent. */
const PATIENT_LOOK = 30_000;

/** Tells contents apart without keeping them: some hold a password. */
const markOf = (body: unknown) =>
  Array.from(JSON.stringify(body) ?? '').reduce(
    (mark, letter) => (Math.imul(mark, 31) + letter.codePointAt(0)!) | 0,
    0,
  );

const REFUSALS: Failure[] = ['refused', 'signedOut'];

/** Gives null when nothing shows that the change was made, and undefined when the service did not answer. */
async function ask<Answer>(proof: Proof<Answer>, sentAt: number, longest: number) {
  const found = await within(longest, () => outcomeOf(proof(sentAt)));
  if (found === true) return { success: true } as Answer;
  if (found instanceof Error) return REFUSALS.includes(failureOf(found)) ? null : undefined;
  return found === null ? undefined : found || null;
}

/** Gives an answer in the service's place when the change is not to be sent. */
async function lookFirst<Answer>(look: Look, now: number): Promise<Answer | undefined> {
  const seen = await within(PATIENT_LOOK, () => outcomeOf(look(now)));
  if (seen === null) throw new NetworkError();
  if (seen instanceof Error) throw seen;
  if (!seen) return undefined;
  return (seen === true ? { success: true } : { success: false, message: seen }) as Answer;
}

const refusedAgain = new WeakSet<object>();

/** For the refusal of a second try. The first one, whose answer was lost, may have succeeded. */
export const isRefusedAgain = (refusal: object) => refusedAgain.has(refusal);

/** By the same names as `inDoubt`. */
const underWay = new Map<string, Promise<ApiResponse>>();

/** The same change sent again while it is on its way gets the first answer: the service might make it twice. */
function once<Answer extends ApiResponse>(name: string, make: () => Promise<Answer>) {
  const making = underWay.get(name) ?? make().finally(() => underWay.delete(name));
  underWay.set(name, making);
  return making as Promise<Answer>;
}

function changer(subjects: Subject[], isShownAlready: boolean) {
  async function make<Answer extends ApiResponse>(
    name: string,
    { proof, lost, look }: Options<Answer>,
    send: () => Promise<Answer>,
  ): Promise<Answer> {
    const now = serviceTime();
    const firstTry = inDoubt.get(name) ?? -Infinity;
    const isSecondTry = now - firstTry < LONGEST_DOUBT;
    const sentAt = isSecondTry ? firstTry : now;
    const settle = (answer: Answer, isShown = false) => {
      if (answer.success) inDoubt.delete(name);
      else if (isSecondTry) refusedAgain.add(answer);
      if (!isShown) tellChanged(...subjects);
      return answer;
    };

    const made = isSecondTry && proof ? await ask(proof, sentAt, PATIENT_LOOK) : null;
    if (made === undefined) throw new UnknownOutcomeError(lost);
    const known = made ?? (look && (await lookFirst<Answer>(look, now)));
    if (known) return settle(known);

    const wasConnected = hasConnection();
    try {
      const answer = await send();
      // Not the service's own answer, but a gateway's.
      if (answer.success === undefined) throw new UnreadableError({ ok: false, status: 502 });
      // A refusal often means that the page is out of date.
      return settle(answer, isShownAlready && answer.success);
    } catch (error) {
      if (!mayBeMade(error, wasConnected)) {
        if (isSecondTry) refusedAgain.add(error as Error);
        if (failureOf(error) !== 'signedOut') tellChanged(...subjects);
        throw error;
      }
    }

    inDoubt.set(name, sentAt);
    const shown = within(LONGEST_LOOK, () => showChanged(...subjects));
    const found = proof && (await ask(proof, sentAt, LONGEST_LOOK));
    if (!found) {
      await shown;
      throw new UnknownOutcomeError(lost);
    }
    inDoubt.delete(name);
    return found;
  }

  const sender =
    (method: string) =>
    <Data = unknown, Extra = object>(
      path: string,
      body?: unknown,
      { namesSession, asWritten, ...options }: Options<ApiResponse<Data, Extra>> = {},
    ) => {
      const name = `${currentSession()} ${method} ${path} ${markOf(body)}`;
      const request = { method, body: JSON.stringify(body), namesSession, asWritten, retries: 0 };
      const send = () => api.request<Data, Extra>(path, request);
      return whileSignedIn(once(name, () => make(name, options, send)));
    };

  return {
    post: sender('POST'),
    put: sender('PUT'),
    patch: sender('PATCH'),
    delete: sender('DELETE'),
    upload: <Data = unknown>(
      path: string,
      form: FormData,
      options: Options<ApiResponse<Data>> = {},
    ) => {
      const send = () => api.upload<Data>(path, form, true);
      return whileSignedIn(make(`${currentSession()} POST ${path}`, options, send));
    },
  };
}

/**
 * Sends changes, each of them once. The subjects say what changes: lists and pages that show them load again.
 *
 *     const change = changing('loans', 'copies');
 *     cancel: (uuid: string) => change.patch(path`/api/borrows/${uuid}/cancel`),
 *
 * When no answer comes:
 * - The phone had no connection: nothing was sent, and the member reads "Erreur réseau".
 * - A `proof` finds the change made: the caller gets an answer with `success`, but mostly without `data`.
 * - Otherwise the member reads "Erreur réseau. Vérifiez si c'est fait avant de recommencer." over a page that
 *   has loaded again, or the text `lost` where no page shows the change. If they send the same once more, the
 *   proof is asked first. As long as it gets no answer, nothing is sent.
 *
 * Requests that only toggle something, and decisions about what others change too, take a `look`.
 */
export const changing = (...subjects: Subject[]) => changer(subjects, false);

/** The same for pages that show the change themselves: nothing loads again unless it fails. */
export const changingQuietly = (...subjects: Subject[]) => changer(subjects, true);
