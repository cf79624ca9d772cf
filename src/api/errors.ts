/** No answer came from the service. */
export class NetworkError extends Error {
  override name = 'NetworkError';
  constructor(
    message = 'Pas de connexion réseau.',
    readonly timedOut = false,
  ) {
    super(message);
  }
}

/** The build carries no service address. */
export class ConfigError extends Error {
  override name = 'ConfigError';
  constructor(message = 'Configuration serveur manquante.') {
    super(message);
  }
}

/** The service refused the request (403). */
export class PermissionError extends Error {
  override name = 'PermissionError';
  constructor(message = "Vous n'avez pas la permission d'effectuer cette action.") {
    super(message);
  }
}

export const SESSION_EXPIRED = 'SESSION_EXPIRED';
export const REFRESH_TRANSIENT = 'REFRESH_TRANSIENT';

export function isSessionExpired(error: unknown): boolean {
  return error instanceof Error && error.message === SESSION_EXPIRED;
}

/** Texts for the machine codes that messages carry; the first code found in the message wins. */
const CODE_TEXTS: [code: string, text: string][] = [
  ['duplicate key', 'Cet élément existe déjà.'],
  ['foreign key', 'Impossible de supprimer : cet élément est référencé ailleurs.'],
  ['Data truncated', "Une des valeurs saisies n'est pas valide."],
  [SESSION_EXPIRED, 'Votre session a expiré. Veuillez vous reconnecter.'],
  [
    REFRESH_TRANSIENT,
    'Trop de requêtes. Veuillez patienter quelques instants puis réessayer.',
  ],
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
    if (failure.name === 'NetworkError') return 'Pas de connexion réseau. Vérifiez votre connexion.';
    if (failure.name === 'ConfigError' || failure.name === 'PermissionError') return failure.message;
    return textOf(failure.message) || 'Une erreur est survenue.';
  }
  const message = (failure as { message?: unknown }).message;
  return textOf(typeof message === 'string' ? message : '') || retry;
}
