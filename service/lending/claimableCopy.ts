import { type CatalogueEntry, type KeptCopy, inCirculation } from '../catalogue';
import type { Account } from '../tables';
import { hasAsked } from './borrowRefusal';

/**
 * A book whose loan was declared afterwards has nowhere to go back to. Until somebody waits for it,
 * any other member may say: I take it next. This is the copy to claim.
 */
export function claimableCopy(entry: CatalogueEntry, member: Account): KeptCopy | undefined {
  if (entry.queue.length > 0 || hasAsked(entry, member)) return undefined;
  return inCirculation(entry.copies).find(({ loan }) => loan?.is_retroactive);
}
