import type { Context } from 'hono';

import { originOf } from '../http';

/** The complete address of a cover, for what leaves the catalogue. */
export const fullCover = (c: Context, cover?: string | null) =>
  cover?.startsWith('/') ? originOf(c) + cover : (cover ?? null);

/** A cover's address as sent, fit to be kept: the service's own files by their path alone. */
export function keptCover(c: Context, sent: unknown): string | null {
  if (typeof sent !== 'string') return null;
  const address = sent.startsWith(`${originOf(c)}/`) ? sent.slice(originOf(c).length) : sent;
  return /^(\/uploads\/|https?:\/\/)/.test(address) ? address : null;
}
