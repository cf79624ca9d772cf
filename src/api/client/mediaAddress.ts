import { API_BASE } from './transport';

const COMPLETE = /^(https?:\/\/|file:\/\/|data:|blob:)/i;

/**
 * The address of a picture that the service names by a path. Complete addresses stay as they are, also those of
 * pictures just picked. Only `http:`, which book databases give, becomes `https:`, since phones refuse it.
 */
export function mediaAddress(path?: string | null, base?: string | null): string | null {
  if (typeof path !== 'string' || path === '') return null;
  const root = (base || API_BASE).replace(/\/+$/, '');
  if (COMPLETE.test(path)) {
    return root && path.startsWith(root) ? path : path.replace(/^http:/i, 'https:');
  }
  if (!root) return path;
  return path.startsWith('/') ? root + path : `${root}/${path}`;
}
