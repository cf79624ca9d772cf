import { onlineManager } from '@tanstack/react-query';

import { api, type ApiResponse, type RequestOptions } from './api';
import { within } from './attempt';
import { showChanged, tellChanged, type Subject } from './changes';
import { failureOf, UnknownOutcomeError } from './errors';
import type { Proof } from './proofs';
import { currentSession } from './session';
import { serviceTime } from './clock';

interface Options<Answer> extends Pick<RequestOptions, 'namesSession'> {
  /** Asks the service whether the change was made, after its answer was lost. */
  proof?: Proof<Answer>;
}

/** When changes were sent that may or may not have been made, by member and address. */
const inDoubt = new Map<string, number>();
const LONGEST_DOUBT = 5 * 60_000;
const LONGEST_LOOK = 10_000;

async function ask<Answer>(proof: Proof<Answer> | undefined, sentAt: number) {
  const found = proof && (await within(LONGEST_LOOK, () => proof(sentAt)));
  return found === true ? ({ success: true } as Answer) : found || null;
}

function changer(subjects: Subject[], isShownAlready: boolean) {
  async function make<Answer extends ApiResponse>(
    address: string,
    proof: Proof<Answer> | undefined,
    send: () => Promise<Answer>,
  ): Promise<Answer> {
    const name = `${currentSession()} ${address}`;
    const doubtfulSince = inDoubt.get(name) ?? 0;
    inDoubt.delete(name);
    const isInDoubt = serviceTime() - doubtfulSince < LONGEST_DOUBT;
    const madeBefore = isInDoubt && (await ask(proof, doubtfulSince));
    if (madeBefore) {
      tellChanged(...subjects);
      return madeBefore;
    }

    const sentAt = serviceTime();
    const wasOnline = onlineManager.isOnline();
    try {
      const answer = await send();
      // A refusal often means that the page is out of date.
      if (!isShownAlready || !answer.success) tellChanged(...subjects);
      return answer;
    } catch (error) {
      // Without a network nothing has left the phone.
      if (failureOf(error) !== 'cut' || !wasOnline) {
        if (failureOf(error) !== 'signedOut') tellChanged(...subjects);
        throw error;
      }
      const shown = within(LONGEST_LOOK, () => showChanged(...subjects));
      const made = await ask(proof, sentAt);
      if (made) return made;
      inDoubt.set(name, sentAt);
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
      make(`${method} ${path}`, proof, () =>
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
    ) => make(`POST ${path}`, proof, () => api.upload<Data>(path, form)),
  };
}

/**
 * Sends changes, each of them once. The subjects say what changes: lists and pages that show them load again.
 *
 *     const change = changing('loans', 'copies');
 *     cancel: (uuid: string) => change.patch(path`/api/borrows/${uuid}/cancel`),
 *
 * When the answer is lost, the member reads "Vérifiez si c'est fait avant de recommencer." over a page that
 * has loaded again. With a `proof` that the change was made, the caller gets an answer as usual instead. The
 * proof is asked once more when the member tries again, before anything is sent.
 */
export const changing = (...subjects: Subject[]) => changer(subjects, false);

/** The same for pages that show the change themselves: nothing loads again unless it fails. */
export const changingQuietly = (...subjects: Subject[]) => changer(subjects, true);
