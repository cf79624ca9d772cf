import type { RelayDirectoryEntry } from '../../../api/places';
import { foldText } from '../../../utils/foldText';
import {
  computeStatusAt,
  formatNextWindow,
  nextWindowAt,
  unwrapHoursText,
  type OpeningStatus,
} from '../../../utils/openingStatus';

/** An entry of the directory, with how things stand there when the member would come. */
export type Relay = RelayDirectoryEntry & {
  status: OpeningStatus;
  /** When a closed one opens next. */
  nextWindowLabel: string | null;
  hoursText: string | null;
  /** Whether a book can be given back there. */
  returnable: boolean;
};

export function describeRelay(entry: RelayDirectoryEntry, at: Date, returnable: boolean): Relay {
  const hours = entry.kind === 'member' ? entry.relay_hours : entry.opening_hours;
  const status = computeStatusAt(hours, at);
  return {
    ...entry,
    status,
    nextWindowLabel:
      status === 'closed' ? formatNextWindow(nextWindowAt(hours, at)?.at) : null,
    hoursText: unwrapHoursText(hours),
    returnable,
  };
}

/** Whether a relay holds the searched text, however its accents were typed. */
export function matches(relay: Relay, search: string): boolean {
  const depot = relay.kind === 'depot' ? null : relay.relay_depot_name;
  const { name, address, city, description, manager_name: manager } = relay;
  const texts = [name, address, city, description, manager, depot].filter(Boolean);
  return foldText(texts.join(' ')).includes(foldText(search).trim());
}

export function keyOf(relay: RelayDirectoryEntry): string {
  if (relay.kind === 'org') return 'org';
  return relay.kind === 'depot' ? `d-${relay.id}` : `m-${relay.uuid}`;
}

/** The ending of a French noun after a count; here only 1 has none. */
export const plural = (count: number) => (count === 1 ? '' : 's');
