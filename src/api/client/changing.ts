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
  /**
   * Reads the record just before the change is sent, since the member may have decided on an old picture. Gives true
   * if it is already as wanted, or a sentence if somebody else has moved it on: nothing is sent then. `saysNow` is such
   * a look, too.
   */
  look?: (now: number) => Promise<boolean | string | undefined>;
}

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
/** In milliseconds, for a look or a proof on a very slow network: nothing is sent before it has answered. */
const PATIENT_LOOK = 30_000;

/** Tells contents apart without keeping them: some hold a password. */
const markOf = (body: unknown) =>
  Array.from(JSON.stringify(body) ?? '').reduce(
    (mark, letter) => (Math.imul(mark, 31) + letter.charCodeAt(0)) | 0,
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

const refusedAgain = new WeakSet<object>();

/** Whether this answer, or error, ends a second try of a change whose first answer was lost. */
export const isRefusedAgain = (refusal: object) => refusedAgain.has(refusal);

function changer(subjects: Subject[], isShownAlready: boolean) {
  async function make<Answer extends ApiResponse>(
    request: string,
    { proof, lost, look }: Options<Answer>,
    send: () => Promise<Answer>,
  ): Promise<Answer> {
    const name = `${currentSession()} ${request}`;
    const now = serviceTime();
    const doubtfulSince = inDoubt.get(name) ?? -Infinity;
    const isInDoubt = now - doubtfulSince < LONGEST_DOUBT;
    const noteRefusal = (refusal: object) => {
      if (isInDoubt) refusedAgain.add(refusal);
    };
    const sentAt = isInDoubt ? doubtfulSince : now;
    if (isInDoubt && proof) {
      const madeBefore = await ask(proof, sentAt, PATIENT_LOOK);
      if (madeBefore === undefined) throw new UnknownOutcomeError(lost);
      if (madeBefore) {
        inDoubt.delete(name);
        tellChanged(...subjects);
        return madeBefore;
      }
    }

    const seen = look && (await within(PATIENT_LOOK, () => outcomeOf(look(now))));
    if (seen === null) throw new NetworkError();
    if (seen instanceof Error) throw seen;
    if (seen) {
      tellChanged(...subjects);
      return { success: seen === true, ...(seen !== true && { message: seen }) } as Answer;
    }

    const wasConnected = hasConnection();
    try {
      const answer = await send();
      // Not the service's own answer, but a gateway's.
      if (answer.success === undefined) throw new UnreadableError({ ok: false, status: 502 });
      if (answer.success) inDoubt.delete(name);
      else noteRefusal(answer);
      // A refusal often means that the page is out of date.
      if (!isShownAlready || !answer.success) tellChanged(...subjects);
      return answer;
    } catch (error) {
      if (!mayBeMade(error, wasConnected)) {
        noteRefusal(error as Error);
        if (failureOf(error) !== 'signedOut') tellChanged(...subjects);
        throw error;
      }
      inDoubt.set(name, sentAt);
      const shown = within(LONGEST_LOOK, () => showChanged(...subjects));
      const made = proof && (await ask(proof, sentAt, LONGEST_LOOK));
      if (made) {
        inDoubt.delete(name);
        return made;
      }
      await shown;
      throw new UnknownOutcomeError(lost);
    }
  }

  const sender =
    (method: string) =>
    <Data = unknown, Extra = object>(
      path: string,
      body?: unknown,
      { namesSession, asWritten, ...options }: Options<ApiResponse<Data, Extra>> = {},
    ) =>
      whileSignedIn(
        make(`${method} ${path} ${markOf(body)}`, options, () =>
          api.request<Data, Extra>(path, {
            method,
            body: JSON.stringify(body),
            namesSession,
            asWritten,
            retries: 0,
          }),
        ),
      );

  return {
    post: sender('POST'),
    put: sender('PUT'),
    patch: sender('PATCH'),
    delete: sender('DELETE'),
    upload: <Data = unknown>(
      path: string,
      form: FormData,
      options: Options<ApiResponse<Data>> = {},
    ) => whileSignedIn(make(`POST ${path}`, options, () => api.upload<Data>(path, form, true))),
  };
}

/**
 * Sends changes, each of them once. The subjects say what changes: lists and pages that show them load again.
 *
 *     const change = changing('loans', 'copies');
 *     cancel: (uuid: string) => change.patch(path`/api/borrows/${uuid}/cancel`),
 *
 * When no answer comes:
 * - The phone had no connection: nothing was sent, and the member reads "Pas de connexion réseau…".
 * - A `proof` finds the change made: the caller gets an answer with `success`, but mostly without `data`.
 * - Otherwise the member reads "Erreur réseau. Vérifiez si c'est fait avant de recommencer." over a page that
 *   has loaded again, or the text `lost` where no page shows the change. If they send the same once more, the
 *   proof is asked first. As long as it gets no answer, nothing is sent.
 *
 * Decisions about what others change too, and requests that only turn something round, take a `look` first.
 */
export const changing = (...subjects: Subject[]) => changer(subjects, false);

/** The same for pages that show the change themselves: nothing loads again unless it fails. */
export const changingQuietly = (...subjects: Subject[]) => changer(subjects, true);
