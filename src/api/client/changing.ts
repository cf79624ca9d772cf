import { currentSession, whileSignedIn } from '../../platform/device/signedIn';
import { api, wait, type ApiResponse, type RequestOptions } from './api';
import { isDone, outcomeOf, within } from './attempt';
import { serviceTime } from './clock';
import { apiErrorMessage, isMissing, mayBeMade, UnknownOutcomeError } from './errors';
import type { Proof } from './proofs';
import { isOnline } from './queryClient';
import { tellChanged, tellOthers, type Topic } from './reloads';
import { getToken } from './session';

interface Options<Answer> extends Pick<RequestOptions, 'namesSession' | 'asWritten'> {
  /** Asks the service whether the change was made, after an answer was lost. */
  proof?: Proof<Answer>;
  /** For changes that no page shows: what the member reads when nobody knows whether the change was made. */
  lost?: string;
  /** Whether the change counts again each time it is sent, where its method does not tell: a PATCH that adds days. */
  isNew?: boolean;
  /** For a request that only toggles: the state that the member wants. Tells two quick taps apart. */
  wanted?: boolean;
  /** For closing the account: if the session is over after a lost answer, the change was made. */
  endsSession?: boolean;
}

/** For `lost`, where somebody answers the member later: a request to the association, for example. */
export const ANSWER_COMES =
  "Erreur réseau. Votre envoi est peut-être arrivé : attendez une réponse, et recommencez seulement s'il n'en vient pas.";
/** For `lost`, where the service gives the same code to the same request. */
export const CODE_AGAIN = 'Erreur réseau. Recommencez pour obtenir le code.';

const MOST_TRIES = 3;
const LONGEST_PROOF_MS = 10_000;

/** Sends a change until its outcome is known. What is new goes out again only when a proof shows that it is missing. */
async function sendChange<Answer extends ApiResponse>(
  send: () => Promise<Answer>,
  { proof, lost, isNew, isDeletion, endsSession }: Options<Answer> & { isDeletion?: boolean },
): Promise<Answer | Error> {
  const done = { success: true } as Answer;
  const sentAt = serviceTime();
  const session = currentSession();
  for (let tries = 1; ; tries += 1) {
    const wasConnected = isOnline();
    const outcome = await outcomeOf(send());
    const isLost = outcome instanceof Error && mayBeMade(outcome, wasConnected);
    if (!isLost && (tries === 1 || isDone(outcome))) return outcome;

    // A later try may also be refused because an earlier one has counted.
    if (isDeletion && isMissing(outcome)) return done;
    if (endsSession && (await getToken()) === null) return done;
    const made = proof && (await within(LONGEST_PROOF_MS, () => proof(sentAt)));
    if (made) return made === true ? done : made;
    if (isNew && made !== false) return new UnknownOutcomeError(lost);
    if (outcome instanceof Error) {
      if (!isLost || tries === MOST_TRIES) return outcome;
      await wait(500 * tries);
      // The member has signed out: the change would go out in the next member's name.
      if (session !== currentSession()) return outcome;
    } else {
      const refusal = apiErrorMessage(outcome);
      const doubt = new UnknownOutcomeError(`${refusal} Vérifiez si c'est déjà fait.`);
      return made === false ? outcome : doubt;
    }
  }
}

const underWay = new Map<string, Promise<ApiResponse>>();

/** A change that is already on its way is not sent a second time: both callers get its answer. */
function once<Answer extends ApiResponse>(name: string, make: () => Promise<Answer>) {
  const making = underWay.get(name) ?? make().finally(() => underWay.delete(name));
  underWay.set(name, making);
  return making as Promise<Answer>;
}

function changer(topics: Topic[], tellDone: typeof tellChanged) {
  async function make<Answer extends ApiResponse>(
    ...change: Parameters<typeof sendChange<Answer>>
  ): Promise<Answer> {
    const outcome = await sendChange(...change);
    // A refusal often means that the page is out of date.
    const tell = isDone(outcome) ? tellDone : tellChanged;
    tell(...topics);
    if (outcome instanceof Error) throw outcome;
    return outcome;
  }

  const sender =
    (method: string, isNew = false) =>
    <Data = unknown, Extra = object>(
      path: string,
      body?: unknown,
      { namesSession, asWritten, wanted, ...options }: Options<ApiResponse<Data, Extra>> = {},
    ) => {
      const request = { method, body: JSON.stringify(body), namesSession, asWritten, retries: 0 };
      const send = () => api.request<Data, Extra>(path, request);
      const isDeletion = method === 'DELETE';
      const name = `${currentSession()} ${method} ${path} ${request.body} ${wanted}`;
      return whileSignedIn(once(name, () => make(send, { isNew, isDeletion, ...options })));
    };

  return {
    /** A POST that makes something new: sent twice, it would be there twice. */
    post: sender('POST', true),
    /** A POST that sets a value or a state. */
    set: sender('POST'),
    put: sender('PUT'),
    patch: sender('PATCH'),
    delete: sender('DELETE'),
    upload: <Data = unknown>(
      path: string,
      form: FormData,
      options: Options<ApiResponse<Data>> = {},
    ) => {
      const send = () => api.upload<Data>(path, form, true);
      return whileSignedIn(make(send, { isNew: true, ...options }));
    },
  };
}

/**
 * Sends changes. The topics say what changes: lists and pages that show them load again.
 *
 *     const change = changing('loans', 'copies');
 *     cancel: (uuid: string) => change.patch(path`/api/borrows/${uuid}/cancel`),
 *
 * When no answer comes, a change is sent up to three times. Something new is not, since it might be made twice:
 * - A `proof` tells whether it was made. If so, the caller gets an answer with `success`, but mostly without `data`.
 * - Otherwise the member reads "Erreur réseau. Vérifiez si c'est fait avant de recommencer.", or the text `lost`.
 */
export const changing = (...topics: Topic[]) => changer(topics, tellChanged);

/** Like `changing`, for pages that show the change themselves: nothing loads again unless the change fails. */
export const changingQuietly = (...topics: Topic[]) => changer(topics, () => undefined);

/** Like `changing`, but the page in front does not load again: it shows the change before the service does. */
export const changingInFront = (...topics: Topic[]) => changer(topics, tellOthers);
