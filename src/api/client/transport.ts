import { phoneHeaders } from '../../platform/device/phoneHeaders';
import { serviceAddress } from '../../platform/device/serviceAddress';
import { within } from './attempt';
import { noteServiceDate } from './clock';
import { NetworkError } from './errors';
import { inOneForm } from './oneForm';
import { parseJson } from './parseJson';

/** Without a trailing slash; empty when the build names no service. */
export const API_BASE = serviceAddress;
export const getApiBase = () => API_BASE;

/** A connection can die in the middle of an answer, and nothing would ever tell. */
const LONGEST_BODY_MS = 60_000;

/** Throws a `NetworkError` when no answer comes in time. */
export async function send(path: string, init: RequestInit, timeout: number): Promise<Response> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), timeout);
  const askedAt = Date.now();
  try {
    const headers = { ...phoneHeaders, ...init.headers };
    const answer = await fetch(API_BASE + path, {
      ...init,
      headers,
      // Browsers would keep private answers after the sign-out.
      cache: 'no-store',
      signal: abort.signal,
    });
    noteServiceDate(answer.headers.get('date'), askedAt);
    return answer;
  } catch {
    throw new NetworkError(undefined, abort.signal.aborted);
  } finally {
    clearTimeout(timer);
  }
}

export const readText = async (answer: Response) =>
  (await within(LONGEST_BODY_MS, () => answer.text())) ?? '';

/** Undefined when the body is not JSON or cannot be read. For `asWritten` see `RequestOptions`. */
export const readJson = async (answer: Response, asWritten?: string[]): Promise<unknown> =>
  answer.status === 204 ? {} : inOneForm(parseJson(await readText(answer)), asWritten);
