import { currentSession, whileSignedIn } from '../../platform/device/signedIn';
import { within } from './attempt';
import {
  ConfigError,
  NetworkError,
  SESSION_EXPIRED,
  UnreadableError,
  isSessionExpired,
  readOutcome,
} from './errors';
import { noteMade, sendOrKeep, type UnsentRequest } from './offlineStore';
import { tellChanged, type Topic } from './reloads';
import { inTurn, renewedToken } from './renewal';
import { getRefreshToken, getToken, reportSessionOver, type BlockingStatus } from './session';
import { API_BASE, readJson, send } from './transport';
import { upload } from './upload';

export interface Pagination {
  total?: number;
  hasMore?: boolean;
  totalPages?: number;
}

/** Some answers have more fields beside `data`: `Extra`. */
export type ApiResponse<Data = unknown, Extra = object> = {
  success: boolean;
  data?: Data;
  message?: string;
  /** Names a refusal or a special outcome: "JOIN_REQUEST_SENT". */
  code?: string;
  pagination?: Pagination;
} & Partial<Extra>;

export interface RequestOptions {
  method?: string;
  body?: string;
  headers?: Record<string, string>;
  /** Further tries after a network failure. For changes use `changing`. */
  retries?: number;
  /** What the request changes: lists that show it load again, whatever the answer. */
  touches?: Topic[];
  /** Tells the service which of the member's sessions is this phone's. */
  namesSession?: boolean;
  /** The answer is a file, and `data` are its bytes. */
  takesFile?: boolean;
  /** The caller gets the answer even if the member has signed out meanwhile. */
  outlivesSession?: boolean;
  /** Fields that stay as the service wrote them. `inOneForm` changes all others. */
  asWritten?: string[];
}

const TIMEOUT_MS = 15000;
const LONG_TIMEOUT_MS = 30000;
const LONGEST_DOWNLOAD_MS = 5 * 60_000;
const CREDENTIAL_PATHS = [
  '/api/auth/login',
  '/api/auth/register',
  '/api/auth/forgot-password',
  '/api/auth/reset-password',
  '/api/auth/refresh',
  '/api/auth/verify-phone',
  '/api/auth/resend-verification',
  '/api/auth/relance-admin',
  '/api/auth/register-avatar',
];
const BLOCKING: BlockingStatus[] = ['suspended', 'rejected', 'pending_admin', 'pending_phone'];

export const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

interface Reading extends Pick<RequestOptions, 'takesFile' | 'asWritten'> {
  isChange: boolean;
}

async function readAnswer(
  answer: Response,
  session: number,
  { takesFile, asWritten, isChange }: Reading,
): Promise<unknown> {
  if (!takesFile || !answer.ok) {
    const body = await readJson(answer, asWritten);
    if (body === undefined) throw new UnreadableError(answer);
    const { status } = (body ?? {}) as { status?: BlockingStatus };
    if (answer.status === 403 && status && BLOCKING.includes(status))
      reportSessionOver(session, status);
    return readOutcome(body, answer, isChange);
  }
  const data = await within(LONGEST_DOWNLOAD_MS, () => answer.arrayBuffer());
  if (!data) throw new NetworkError();
  return { success: true, data };
}

async function sendUntilAnswered<Data, Extra>(
  path: string,
  {
    headers: extraHeaders,
    retries = 2,
    touches,
    namesSession = false,
    takesFile,
    asWritten,
    ...init
  }: Omit<RequestOptions, 'outlivesSession'>,
): Promise<ApiResponse<Data, Extra>> {
  if (!API_BASE) {
    throw new ConfigError(
      "Configuration serveur manquante. Mettez à jour ou réinstallez l'application.",
    );
  }
  const session = currentSession();
  const isCredential = CREDENTIAL_PATHS.some((prefix) => path.startsWith(prefix));
  const timeout = isCredential || path.startsWith('/api/auth/me') ? LONG_TIMEOUT_MS : TIMEOUT_MS;
  const reading = { takesFile, asWritten, isChange: init.method !== 'GET' };

  const sendAs = async (bearer: string | null, patience: number) => {
    // Read for each try, since a renewal replaces the token.
    const refreshToken = namesSession ? await getRefreshToken() : null;
    const headers: Record<string, string> = {
      ...extraHeaders,
      'Content-Type': 'application/json',
      ...(bearer ? { Authorization: `Bearer ${bearer}` } : {}),
      ...(refreshToken ? { 'x-tezi-refresh-token': refreshToken } : {}),
    };
    return send(path, { ...init, headers }, patience);
  };
  const sendRenewed = async () => {
    const token = await getToken();
    // Without its session, the request would be refused, or go out in the next member's name.
    if (session !== currentSession()) throw new Error(SESSION_EXPIRED);
    const answer = await sendAs(token, timeout);
    if (answer.status !== 401 || isCredential) return answer;
    if (session !== currentSession()) throw new Error(SESSION_EXPIRED);
    if (token === null) return answer;
    return sendAs(await renewedToken(session, token), TIMEOUT_MS);
  };
  const attempt = async () =>
    readAnswer(await (isCredential ? sendRenewed() : inTurn(sendRenewed)), session, reading);

  // Lists load again after failures too: a refusal often means that they are out of date, and when an
  // answer is lost the service may still have made the change.
  const tell = () => tellChanged(...(touches ?? []));

  for (let failures = 1; ; failures += 1) {
    try {
      const answer = (await attempt()) as ApiResponse<Data, Extra>;
      if (init.method === 'POST') noteMade(answer);
      tell();
      return answer;
    } catch (error) {
      if (isSessionExpired(error)) throw error;
      if (!(error instanceof NetworkError) || failures > retries) {
        tell();
        throw error;
      }
      await wait(500 * failures);
    }
  }
}

function request<Data, Extra>(
  path: string,
  { outlivesSession, ...options }: RequestOptions,
): Promise<ApiResponse<Data, Extra>> {
  const answer = sendUntilAnswered<Data, Extra>(path, options);
  return outlivesSession ? answer : whileSignedIn(answer);
}

const sender =
  (method: string) =>
  <Data = unknown, Extra = object>(path: string, data?: unknown, options: RequestOptions = {}) =>
    request<Data, Extra>(path, {
      method,
      ...(data === undefined ? {} : { body: JSON.stringify(data) }),
      ...options,
    });

export const api = {
  /** For requests that have their method and body already, such as those that the phone has kept. */
  request,
  get: <Data = unknown, Extra = object>(path: string, options: RequestOptions = {}) =>
    request<Data, Extra>(path, { method: 'GET', ...options }),
  /** When the service accepts, `data` is always a list. `wrapped` is its name in answers that put it in a record. */
  list: async <Item, Extra = object>(
    path: string,
    { wrapped = '', ...options }: RequestOptions & { wrapped?: string } = {},
  ): Promise<ApiResponse<Item[], Extra>> => {
    const answer = await request<Item[], Extra>(path, { method: 'GET', ...options });
    const { data } = answer as ApiResponse<Item[] & Record<string, Item[]>>;
    if (answer.success) answer.data = [data, data?.[wrapped]].find(Array.isArray) ?? [];
    return answer;
  },
  /** For files that only members may load. The token never stands in the address. */
  file: (path: string) => request<ArrayBuffer, object>(path, { method: 'GET', takesFile: true }),
  /** Sends again when no answer comes. What must not be made twice goes through `changing`. */
  post: sender('POST'),
  patch: sender('PATCH'),
  delete: <Data = unknown, Extra = object>(path: string, options: RequestOptions = {}) =>
    request<Data, Extra>(path, { method: 'DELETE', ...options }),
  /** Keeps the request on the phone until the service has answered, even if the app ends. */
  postOffline: <Data = unknown, Extra = object>(
    path: string,
    data: unknown,
    notes: Omit<UnsentRequest, 'method' | 'body'> = {},
  ) => {
    const request = { method: 'POST', body: JSON.stringify(data), touches: notes.touches };
    const send = () => sendUntilAnswered<Data, Extra>(path, { ...request, retries: 0 });
    return whileSignedIn(sendOrKeep(path, { ...request, ...notes }, send));
  },
  upload,
};
