import { api, type ApiResponse, type RequestOptions } from './api';
import { within } from './attempt';
import { showChanged, tellChanged, type Subject } from './changes';
import { serviceTime } from './clock';
import { failureOf, NetworkError, UnknownOutcomeError, UnreadableError } from './errors';
import type { Proof } from './proofs';
import { isOnline } from './queryClient';
import { currentSession } from './session';

interface Options<Answer> extends Pick<RequestOptions, 'namesSession'> {
  /** Asks the service whether the change was made, after its answer was lost. */
  proof?: Proof<Answer>;
}

/** When changes were sent that may or may not have been made, by member, address and content. */
const inDoubt = new Map<string, number>();
const LONGEST_DOUBT = 5 * 60_000;
/** The member has waited for the answer already. */
export const LONGEST_LOOK = 10_000;

/** Tells contents apart without keeping them: some hold a password. */
const markOf = (body: unknown) =>
  Array.from(JSON.stringify(body) ?? '').reduce(
    (mark, letter) => (Math.imul(mark, 31) + letter.charCodeAt(0)) | 0,
    0,
  );

async function ask<Answer>(proof: Proof<Answer> | undefined, sentAt: number) {
  const found = proof && (await within(LONGEST_LOOK, () => proof(sentAt)));
  return found === true ? ({ success: true } as Answer) : found || null;
}

function mayBeMade(error: unknown, wasOnline: boolean): boolean {
  if (error instanceof UnreadableError) return !error.isRefusal;
  // Without a network, requests fail at once. After a wait, one may have left the phone all the same.
  return error instanceof NetworkError && (wasOnline || error.timedOut);
}

function changer(subjects: Subject[], isShownAlready: boolean) {
  async function make<Answer extends ApiResponse>(
    request: string,
    proof: Proof<Answer> | undefined,
    send: () => Promise<Answer>,
  ): Promise<Answer> {
    const name = `${currentSession()} ${request}`;
    const now = serviceTime();
    const doubtfulSince = inDoubt.get(name) ?? -Infinity;
    const isInDoubt = now - doubtfulSince < LONGEST_DOUBT;
    const sentAt = isInDoubt ? doubtfulSince : now;
    const madeBefore = isInDoubt && (await ask(proof, sentAt));
    if (madeBefore) {
      inDoubt.delete(name);
      tellChanged(...subjects);
      return madeBefore;
    }

    const wasOnline = isOnline();
    try {
      const answer = await send();
      // Not the service's own answer, but a gateway's.
      if (answer.success === undefined) throw new UnreadableError({ ok: false, status: 502 });
      if (answer.success) inDoubt.delete(name);
      // A refusal often means that the page is out of date.
      if (!isShownAlready || !answer.success) tellChanged(...subjects);
      return answer;
    } catch (error) {
      if (!mayBeMade(error, wasOnline)) {
        if (failureOf(error) !== 'signedOut') tellChanged(...subjects);
        throw error;
      }
      inDoubt.set(name, sentAt);
      const shown = within(LONGEST_LOOK, () => showChanged(...subjects));
      const made = await ask(proof, sentAt);
      if (made) {
        inDoubt.delete(name);
        return made;
      }
      await shown;
      throw new UnknownOutcomeError();
    }
  }

  const sender =
    (method: string) =>
    <Data = unknown, Extra = object>(
      path: string,
      body?: unknown,
      { namesSession, proof }: Options<ApiResponse<Data, Extra>> = {},
    ) =>
      make(`${method} ${path} ${markOf(body)}`, proof, () =>
        api.post<Data, Extra>(path, body, { method, namesSession, retries: 0 }),
      );

  return {
    post: sender('POST'),
    put: sender('PUT'),
    patch: sender('PATCH'),
    delete: sender('DELETE'),
    upload: <Data = unknown>(
      path: string,
      form: FormData,
      { proof }: Options<ApiResponse<Data>> = {},
    ) => make(`POST ${path}`, proof, () => api.upload<Data>(path, form, true)),
  };
}

/**
 * Sends changes, each of them once. The subjects say what changes: lists and pages that show them load again.
 *
 *     const change = changing('loans', 'copies');
 *     cancel: (uuid: string) => change.patch(path`/api/borrows/${uuid}/cancel`),
 *
 * When no answer comes:
 * - The phone knew that it was offline: nothing was sent, and the member reads "Pas de connexion réseau…".
 * - A `proof` finds the change made: the caller gets an answer with `success`, but mostly without `data`.
 * - Otherwise the member reads "Erreur réseau. Vérifiez si c'est fait avant de recommencer." over a page that
 *   has loaded again. If they send the same once more, the proof is asked first.
 */
export const changing = (...subjects: Subject[]) => changer(subjects, false);

/** The same for pages that show the change themselves: nothing loads again unless it fails. */
export const changingQuietly = (...subjects: Subject[]) => changer(subjects, true);
