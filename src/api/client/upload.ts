import { currentSession, whileSignedIn } from '../../platform/device/signedIn';
import type { ApiResponse } from './api';
import { NetworkError, readOutcome, UnreadableError } from './errors';
import { renewedToken } from './renewal';
import { getToken } from './session';
import { API_BASE, readJson, send } from './transport';

const UPLOAD_TIMEOUT_MS = 60000;

function refusal(status: number, ok: boolean): string {
  if (status === 413) return 'Fichier trop volumineux (max 2 Mo).';
  return ok ? 'Réponse serveur invalide.' : `Erreur serveur (${status}).`;
}

/** Gives a refusal as an answer. With `isChange`, a gateway's 502 is thrown: the service may have made the change. */
export const upload = <Data = unknown>(path: string, form: FormData, isChange = false) =>
  whileSignedIn(sendForm<Data>(path, form, isChange));

async function sendForm<Data>(
  path: string,
  form: FormData,
  isChange: boolean,
): Promise<ApiResponse<Data>> {
  if (!API_BASE) {
    return {
      success: false,
      message: "Configuration serveur manquante. Mettez à jour l'application.",
    } as ApiResponse<Data>;
  }
  const session = currentSession();
  const token = await getToken();
  const sendAs = (bearer: string | null) => {
    const headers: HeadersInit = bearer ? { Authorization: `Bearer ${bearer}` } : {};
    return send(path, { method: 'POST', headers, body: form }, UPLOAD_TIMEOUT_MS);
  };
  try {
    let answer = await sendAs(token);
    if (answer.status === 401 && token) {
      // The token ran out while the member filled in the form. The service took nothing, so send it again.
      const renewed = await renewedToken(session, token).catch(() => null);
      if (renewed) answer = await sendAs(renewed);
    }
    const body = readOutcome(await readJson(answer), answer, true);
    const unread = new UnreadableError(answer);
    if (!body && isChange && !unread.isRefusal) throw unread;
    const plain = { success: false, message: refusal(answer.status, answer.ok) };
    return (body ?? readOutcome(plain, answer, true)) as ApiResponse<Data>;
  } catch (error) {
    if (error instanceof NetworkError && error.timedOut) {
      throw new NetworkError('Upload interrompu (timeout).', true);
    }
    throw error;
  }
}
