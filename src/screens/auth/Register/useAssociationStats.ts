import { useEffect, useState } from 'react';

import { type AssociationStats, stats } from '../../../api/stats';

/** The association's figures; none while they are not known, and nothing is said about a failure. */
export function useAssociationStats(): AssociationStats {
  const [known, setKnown] = useState<AssociationStats>({});

  useEffect(() => {
    stats.association().then(
      ({ success, data }) => {
        if (success && data) setKnown(data);
      },
      () => undefined,
    );
  }, []);

  return known;
}
