import { tellChanged, type Subject } from './changes';
import type { ApiResponse } from './client';
import { NetworkError } from './errors';
import { getToken } from './session';
import { API_BASE, readJson, send } from './transport';

const UPLOAD_TIMEOUT = 60000;

function refusal(status: number, ok: boolean): string {
  if (status === 413) return 'Fichier trop volumineux (max 2 Mo).';
  return ok ? 'Réponse serveur invalide.' : `Erreur serveur (${status}).`;
}

/** Sends a form with files: once, without renewal; a refusal comes back as an answer. */
export async function upload<Data = unknown>(
  path: string,
  form: FormData,
  /** What it changes: lists that show it load again. */
  ...touches: Subject[]
): Promise<ApiResponse<Data>> {
  if (!API_BASE) {
    return {
      success: false,
      message: "Configuration serveur manquante. Mettez à jour l'application.",
    } as ApiResponse<Data>;
  }
  const token = await getToken();
  const headers: HeadersInit = token ? { Authorization: `Bearer ${token}` } : {};
  try {
    const answer = await send(path, { method: 'POST', headers, body: form }, UPLOAD_TIMEOUT);
    const body = await readJson(answer);
    return (body ?? {
      success: false,
      message: refusal(answer.status, answer.ok),
    }) as ApiResponse<Data>;
  } catch (error) {
    if (error instanceof NetworkError && error.timedOut) {
      throw new NetworkError('Upload interrompu (timeout).', true);
    }
    throw error;
  } finally {
    tellChanged(...touches);
  }
}
