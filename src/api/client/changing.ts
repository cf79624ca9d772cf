import { onlineManager } from '@tanstack/react-query';

import { api, type ApiResponse, type RequestOptions } from './api';
import { tellChanged, type Subject } from './changes';
import { failureOf, NetworkError, UnknownOutcomeError } from './errors';
import { watchOutcome, type Search } from './lostAnswer';
import { currentSession } from './session';

interface Doubts {
  /** The body holds a password or a credential: none of it stays in memory after the request. */
  isSecret?: boolean;
  /** The state to reach, for a request that switches it: the same request later means the opposite. */
  wanted?: boolean;
}
type Options<Answer> = Pick<RequestOptions, 'namesSession'> & Doubts & Search<Answer>;

/** Changes whose outcome is unknown. When the member tries again, we first look whether they were made. */
const inDoubt = new Map<string, Awaited<ReturnType<typeof watchOutcome>>>();
const LONGEST_DOUBT = 5 * 60_000;

function changer(subjects: Subject[], isShownAlready: boolean) {
  async function make<Answer extends ApiResponse>(
    request: { method: string; path: string; body?: unknown },
    send: () => Promise<Answer>,
    { isSecret = false, wanted, ...search }: Doubts & Search<Answer>,
  ): Promise<Answer> {
    // Two forms with files cannot be told apart.
    const isForgotten = isSecret || request.body instanceof FormData;
    const name = isForgotten ? '' : JSON.stringify([currentSession(), request, wanted]);
    const doubtful = inDoubt.get(name);
    const isRecent = doubtful && Date.now() - doubtful.startedAt < LONGEST_DOUBT;
    const made = isRecent && (await doubtful.look());
    inDoubt.delete(name);
    if (made) {
      tellChanged(...subjects);
      return made as Answer;
    }

    const wasOnline = onlineManager.isOnline();
    const outcome = await watchOutcome(subjects, request, search);
    try {
      const answer = await send();
      // A refusal often means that the page is out of date.
      if (!isShownAlready || !answer.success) tellChanged(...subjects);
      return answer;
    } catch (error) {
      const failure = failureOf(error);
      const found = failure === 'cut' && wasOnline ? await outcome.look() : false;
      if (failure !== 'signedOut') tellChanged(...subjects);
      if (found) return found;
      // After a time-out, the service may still be at work on the change.
      const isUnderWay = error instanceof NetworkError && error.timedOut;
      if (!isForgotten && (found === undefined || isUnderWay)) inDoubt.set(name, outcome);
      throw found === undefined ? new UnknownOutcomeError() : error;
    }
  }

  const sender =
    (method: string) =>
    <Data = unknown, Extra = object>(
      path: string,
      body?: unknown,
      { namesSession, ...search }: Options<ApiResponse<Data, Extra>> = {},
    ) =>
      make(
        { method, path, body },
        () => api.post<Data, Extra>(path, body, { method, namesSession, retries: 0 }),
        search,
      );

  return {
    post: sender('POST'),
    put: sender('PUT'),
    patch: sender('PATCH'),
    delete: sender('DELETE'),
    upload: <Data = unknown>(
      path: string,
      form: FormData,
      search: Search<ApiResponse<Data>> = {},
    ) => make({ method: 'POST', path, body: form }, () => api.upload<Data>(path, form), search),
  };
}

/**
 * Sends changes, each of them once. The subjects say what changes: lists and pages that show them load again.
 * When the answer is lost, the app looks whether the change was made. The caller then gets an answer as if
 * nothing had happened, or an error that says what is known.
 *
 *     const change = changing('loans', 'copies');
 *     cancel: (uuid: string) => change.patch(path`/api/borrows/${uuid}/cancel`),
 */
export const changing = (...subjects: Subject[]) => changer(subjects, false);

/** The same for pages that show the change themselves: nothing loads again unless it fails. */
export const changingQuietly = (...subjects: Subject[]) => changer(subjects, true);
