export class NetworkError extends Error {
  override name = 'NetworkError';
  constructor(
    message = 'Pas de connexion réseau.',
    readonly timedOut = false,
  ) {
    super(message);
  }
}

/** No answer came, and the phone has kept the request: it is sent when the connection is back. */
export class QueuedError extends NetworkError {
  constructor() {
    super("Requête mise en file d'attente. Elle sera envoyée dès le retour de la connexion.");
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
  /** With a status of the 400s, a gateway has turned the request away before it reached the service. */
  readonly isRefusal: boolean;
  constructor({ ok, status }: { ok: boolean; status: number }) {
    super(ok ? 'Réponse serveur invalide.' : `Erreur serveur (${status}). Veuillez réessayer.`);
    this.isRefusal = status >= 400 && status < 500;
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
    /** See `saysWhy`. */
    readonly isExplained = false,
  ) {
    super(message);
  }
}

export class PermissionError extends Error {
  override name = 'PermissionError';
  constructor(message = "Vous n'avez pas la permission d'effectuer cette action.") {
    super(message);
  }
}

/** Too many requests, or a service out of order. */
export const isBusyStatus = (status = 0) => status === 429 || status >= 500;

/**
 * The HTTP status of a refused answer. As a symbol it goes with copies of the answer, and replaces no field that the
 * service has written.
 */
const HTTP_STATUS = Symbol('HTTP status');

interface Refusal {
  message?: string;
  status?: number;
  [HTTP_STATUS]?: number;
}

export function noteStatus(body: unknown, { ok, status }: Response) {
  if (ok || !(body instanceof Object)) return body;
  // What the service's framework refuses by itself, an unknown address for example, may lack `success`.
  return { ...(status < 500 && { success: false }), ...body, [HTTP_STATUS]: status };
}

export const refusalIn = (answer: Refusal, otherwise: string) =>
  new RefusedError(
    textOf(answer.message ?? '') || otherwise,
    answer.status ?? answer[HTTP_STATUS],
    saysWhy(answer),
  );

/** The service has had too many requests. */
export const isRateLimit = (error: Error) =>
  (error instanceof RefusedError && error.status === 429) ||
  /429|trop de requêtes/i.test(error.message);

/** The service has no such record, or none that this member may see. */
export const isAbsence = (error: unknown): error is Error =>
  error instanceof PermissionError ||
  (error instanceof RefusedError && (error.status === 404 || error.status === 410));

export const SESSION_EXPIRED = 'SESSION_EXPIRED';
export const REFRESH_TRANSIENT = 'REFRESH_TRANSIENT';

export function isSessionExpired(error: unknown): boolean {
  return error instanceof Error && error.message === SESSION_EXPIRED;
}

/**
 * What became of a request that failed:
 * - `kept`: it waits on the phone and goes out by itself;
 * - `cut`: no answer came back. A change sent by `changing` was not made then;
 * - `unknown`: the answer to a change was lost, and nothing tells whether it was made;
 * - `busy`: too many requests, or a service out of order: it can be tried again in a moment;
 * - `refused`, `forbidden`: the service said no, and why;
 * - `signedOut`: the session is over;
 * - `unsent`: it never left the app.
 */
export type Failure =
  'kept' | 'cut' | 'unknown' | 'busy' | 'refused' | 'forbidden' | 'signedOut' | 'unsent';

export function failureOf(error: unknown): Failure {
  if (error instanceof QueuedError) return 'kept';
  if (error instanceof UnknownOutcomeError) return 'unknown';
  if (error instanceof NetworkError || error instanceof UnreadableError) return 'cut';
  if (error instanceof PermissionError) return 'forbidden';
  if (error instanceof RefusedError) {
    return isBusyStatus(error.status) && !error.isExplained ? 'busy' : 'refused';
  }
  if (isSessionExpired(error)) return 'signedOut';
  return error instanceof Error && error.message === REFRESH_TRANSIENT ? 'busy' : 'unsent';
}

/** For codes in the service's messages. The first one found wins. */
const CODE_TEXTS: [code: string, text: string][] = [
  ['duplicate key', 'Cet élément existe déjà.'],
  ['foreign key', 'Impossible de supprimer : cet élément est référencé ailleurs.'],
  ['Data truncated', "Une des valeurs saisies n'est pas valide."],
  [SESSION_EXPIRED, 'Votre session a expiré. Veuillez vous reconnecter.'],
  [REFRESH_TRANSIENT, 'Trop de requêtes. Veuillez patienter quelques instants puis réessayer.'],
  ['MISSING_IDENTIFIER', 'Veuillez saisir votre téléphone ou email.'],
  ['BOOK_NOT_FOUND', 'Livre introuvable.'],
  ['ALREADY_RESERVED', 'Vous avez déjà réservé ce livre.'],
  ['NO_HOLDER', 'Aucun détenteur trouvé pour ce livre.'],
  ['QUOTA_EXCEEDED', "Vous avez atteint votre limite d'emprunts."],
  ['USER_NOT_FOUND', 'Utilisateur introuvable.'],
  ['NOT_FRIENDS', 'Vous devez être ami avec cet utilisateur pour lui envoyer un message.'],
];

const knownText = (message: string) => CODE_TEXTS.find(([code]) => message.includes(code))?.[1];
const textOf = (message: string) => knownText(message) ?? message;

/** The service itself refuses, and gives a reason that no gateway knows. This counts whatever the HTTP status. */
export function saysWhy(body: unknown): boolean {
  const { success, code, message } = (body ?? {}) as Record<string, unknown>;
  return success === false && !!(code || knownText(String(message ?? '')));
}

/** The French text to show for a caught error or a refused answer. */
export function apiErrorMessage(failure: unknown): string {
  const retry = 'Une erreur est survenue. Veuillez réessayer.';
  if (!failure) return retry;
  if (failure instanceof Error) {
    if (failure instanceof UnknownOutcomeError) return failure.message;
    if (failure.name === 'NetworkError')
      return 'Pas de connexion réseau. Vérifiez votre connexion.';
    if (failure.name === 'ConfigError' || failure.name === 'PermissionError')
      return failure.message;
    return textOf(failure.message) || 'Une erreur est survenue.';
  }
  const message = (failure as { message?: unknown }).message;
  return textOf(typeof message === 'string' ? message : '') || retry;
}
