import type { SpaceSearchEntry } from './SpaceSearchEntry';

interface Props {
  shortcuts: SpaceSearchEntry[];
  /** The member has pulled the page: what friends do is asked for only then. */
  hasPulled: boolean;
}

export const ActivitySection: (props: Props) => null = () => null;
