export class NetworkError extends Error {
  override name = 'NetworkError';
  constructor(
    message = 'Pas de connexion réseau.',
    readonly timedOut = false,
  ) {
    super(message);
  }
}

/** The phone has kept the request: it is sent when the connection is back, or the service less busy. */
export class QueuedError extends NetworkError {
  constructor(readonly isServiceBusy = false) {
    super(
      isServiceBusy
        ? 'Le service est occupé. Votre envoi est enregistré et partira dès que possible.'
        : "Requête mise en file d'attente. Elle sera envoyée dès le retour de la connexion.",
    );
  }
}

/** The answer to a change was lost, and nothing tells whether the service has made it. */
export class UnknownOutcomeError extends NetworkError {
  constructor(message = "Erreur réseau. Vérifiez si c'est fait avant de recommencer.") {
    super(message);
  }
}

/** The answer is not the service's own, but a gateway's error page for example. */
export class UnreadableError extends Error {
  readonly status: number;
  constructor({ ok, status }: Pick<Response, 'ok' | 'status'>) {
    super(ok ? 'Réponse serveur invalide.' : errorText(status));
    this.status = status;
  }
  /** A gateway has turned the request away before it reached the service. */
  get isRefusal() {
    return this.status >= 400 && this.status < 500;
  }
}

export class ConfigError extends Error {
  override name = 'ConfigError';
  constructor(message = 'Configuration serveur manquante.') {
    super(message);
  }
}

export class RefusedError extends Error {
  override name = 'RefusedError';
  constructor(
    message: string,
    readonly status?: number,
  ) {
    super(message);
  }
}

/** Too many requests, or a service out of order: it may answer in a moment. */
export class BusyError extends Error {
  override name = 'BusyError';
  constructor(
    readonly status: number,
    message?: string,
  ) {
    super(message || errorText(status));
  }
}

const TOO_MANY = 'Trop de requêtes. Veuillez patienter quelques instants puis réessayer.';

function errorText(status: number) {
  if (status === 403) return "Vous n'avez pas la permission d'effectuer cette action.";
  return status === 429 ? TOO_MANY : `Erreur serveur (${status}). Veuillez réessayer.`;
}

/** Key of a refusal's status. As a symbol it hides none of the service's own fields, and is copied with them. */
const HTTP_STATUS = Symbol('HTTP status');

interface Refusal {
  success?: boolean;
  code?: string;
  message?: string;
  [HTTP_STATUS]?: number;
}

const IS_TOO_MANY = /\b429\b|trop de requêtes|too many requests/i;

/** Throws when the service is busy, unless it says why it refuses a change. */
export function readOutcome(body: unknown, { ok, status: sent }: Response, isChange = false) {
  if (!(body instanceof Object)) return body;
  const answer = body as Refusal & { status?: unknown };
  const { success, message: reason = '' } = answer;
  // Some refusals carry their status in the body alone, or only tell it in words.
  const written = IS_TOO_MANY.test(reason) ? 429 : Number(answer.status);
  const status = success === false && written >= 400 ? written : sent;
  // Some answers bring data without `success`, and the answer to a change may be empty.
  const isBare = 'data' in body || (isChange && Object.keys(body).length === 0);
  if (ok && success === undefined && isBare) return { success: true, ...body };
  if (success || (ok && status === sent)) return body;
  const isBusy = status === 429 || status >= 500;
  if (isBusy && !(isChange && success === false && reason)) throw new BusyError(status, reason);
  const message = reason || (status === 403 ? errorText(status) : undefined);
  // Refusals by the service's framework, for an unknown address for example, may lack `success`.
  return { success: false, ...body, ...(message && { message }), [HTTP_STATUS]: status };
}

const statusOf = (refusal: unknown) =>
  refusal instanceof RefusedError ? refusal.status : (refusal as Refusal | null)?.[HTTP_STATUS];

export const isForbidden = (refusal: unknown) => statusOf(refusal) === 403;
export const isMissing = (refusal: unknown) => statusOf(refusal) === 404;

/** Too many requests: the same one may pass in a moment. Other refusals with the status 429 name a limit that stays. */
export const isTooSoon = ({ message = '' }: Refusal) => IS_TOO_MANY.test(message);

export const refusalIn = (answer: Refusal, otherwise: string) =>
  new RefusedError(textOf(answer.message ?? '') || otherwise, answer[HTTP_STATUS]);

export const isRateLimit = (error: unknown) => error instanceof BusyError && error.status === 429;

/** The service has no such record, or none that this member may see. */
export const isAbsence = (error: unknown): error is RefusedError =>
  error instanceof RefusedError && [403, 404, 410].includes(error.status ?? 0);

export const SESSION_EXPIRED = 'SESSION_EXPIRED';
export const REFRESH_TRANSIENT = 'REFRESH_TRANSIENT';

export function isSessionExpired(error: unknown): boolean {
  return error instanceof Error && error.message === SESSION_EXPIRED;
}

/**
 * What became of a request that failed:
 * - `unsent`: it waits on the phone and goes out by itself;
 * - `cut`: no answer came back, however often it was sent;
 * - `unknown`: the answer to a change was lost, and nothing tells whether it was made: it is not sent again;
 * - `busy`: too many requests, or a service out of order: it can be tried again in a moment;
 * - `refused`: the service said no, and why;
 * - `signedOut`: the session is over;
 * - `fault`: an error in the app, before the request left.
 */
type Failure = 'unsent' | 'cut' | 'unknown' | 'busy' | 'refused' | 'signedOut' | 'fault';

export function failureOf(error: unknown): Failure {
  if (error instanceof QueuedError) return 'unsent';
  if (error instanceof UnknownOutcomeError) return 'unknown';
  if (error instanceof NetworkError) return 'cut';
  if (error instanceof UnreadableError) return error.status < 400 ? 'cut' : 'busy';
  if (error instanceof BusyError) return 'busy';
  if (error instanceof RefusedError) return 'refused';
  if (isSessionExpired(error)) return 'signedOut';
  return error instanceof Error && error.message === REFRESH_TRANSIENT ? 'busy' : 'fault';
}

/** Whether the service may have done what was asked, although no answer came. */
export function mayBeMade(error: unknown, wasConnected: boolean): boolean {
  if (error instanceof UnreadableError) return !error.isRefusal;
  if (error instanceof BusyError) return ![429, 503].includes(error.status);
  // Without a network, requests fail at once: one that timed out may have left the phone.
  return error instanceof NetworkError && (wasConnected || error.timedOut);
}

/** For codes in the service's messages. The first one found wins. */
const CODE_TEXTS: [code: string, text: string][] = [
  ['duplicate key', 'Cet élément existe déjà.'],
  ['foreign key', 'Impossible de supprimer : cet élément est référencé ailleurs.'],
  ['Data truncated', "Une des valeurs saisies n'est pas valide."],
  [SESSION_EXPIRED, 'Votre session a expiré. Veuillez vous reconnecter.'],
  [REFRESH_TRANSIENT, TOO_MANY],
  ['MISSING_IDENTIFIER', 'Veuillez saisir votre téléphone ou email.'],
  ['BOOK_NOT_FOUND', 'Livre introuvable.'],
  ['ALREADY_RESERVED', 'Vous avez déjà réservé ce livre.'],
  ['NO_HOLDER', 'Aucun détenteur trouvé pour ce livre.'],
  ['QUOTA_EXCEEDED', "Vous avez atteint votre limite d'emprunts."],
  ['USER_NOT_FOUND', 'Utilisateur introuvable.'],
  ['NOT_FRIENDS', 'Vous devez être ami avec cet utilisateur pour lui envoyer un message.'],
];

const textOf = (message: string) =>
  CODE_TEXTS.find(([code]) => message.includes(code))?.[1] ?? message;

/** The French text to show for a caught error or a refused answer. */
export function apiErrorMessage(failure: unknown): string {
  const retry = 'Une erreur est survenue. Veuillez réessayer.';
  if (!failure) return retry;
  if (failure instanceof Error) {
    if (failure instanceof UnknownOutcomeError) return failure.message;
    if (failure.name === 'NetworkError')
      return 'Pas de connexion réseau. Vérifiez votre connexion.';
    if (failure.name === 'ConfigError') return failure.message;
    return textOf(failure.message) || 'Une erreur est survenue.';
  }
  const message = (failure as { message?: unknown }).message;
  return textOf(typeof message === 'string' ? message : '') || retry;
}
