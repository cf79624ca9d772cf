import type { RelayDirectoryEntry } from '../../../api/places';
import { foldText } from '../../../utils/foldText';

export type RelayTab = 'all' | 'depot' | 'member';

const searchedText = (entry: RelayDirectoryEntry): string =>
  foldText(
    [
      entry.name,
      entry.address,
      entry.city,
      entry.description,
      entry.kind === 'depot' ? entry.manager_name : entry.relay_depot_name,
    ]
      .filter(Boolean)
      .join(' '),
  );

export function visibleRelays(
  entries: RelayDirectoryEntry[],
  tab: RelayTab,
  query: string,
): RelayDirectoryEntry[] {
  const wanted = foldText(query).trim();
  return entries.filter(
    (entry) =>
      (tab === 'all' || entry.kind === tab) && (!wanted || searchedText(entry).includes(wanted)),
  );
}
