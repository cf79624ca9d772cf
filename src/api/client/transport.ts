import { serviceAddress } from '../../platform/device/serviceAddress';
import { NetworkError } from './errors';
import { inOneForm } from './oneForm';
import { parseJson } from './parseJson';

/** The service's address, without a trailing slash; empty when the build names none. */
export const API_BASE = serviceAddress;
export const getApiBase = () => API_BASE;

/** By how much the service's clock is ahead of the phone's. */
let clockGap = 0;

/** A time of this phone as the service would write it down: clocks set by hand are hours apart. */
export const serviceTime = (at = Date.now()) => at + clockGap;

/** One request. No answer within the time limit, or none at all, is a `NetworkError`. */
export async function send(path: string, init: RequestInit, timeout: number): Promise<Response> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), timeout);
  try {
    const answer = await fetch(API_BASE + path, { ...init, signal: abort.signal });
    const date = Date.parse(answer.headers.get('date') ?? '');
    if (date) clockGap = date - Date.now();
    return answer;
  } catch {
    throw new NetworkError(undefined, abort.signal.aborted);
  } finally {
    clearTimeout(timer);
  }
}

/** The JSON of an answer, or nothing when its body is something else or cannot be read. */
export async function readJson(answer: Response): Promise<unknown> {
  return inOneForm(parseJson(await answer.text().catch(() => '')));
}
