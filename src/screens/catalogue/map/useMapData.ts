import { useRef, useState } from 'react';

import { places, type MapData, type Organization } from '../../../api/places';

/** One request at a time: whoever asks meanwhile gets its answer. */
function useAlone(request: () => Promise<void>): () => Promise<void> {
  const running = useRef<Promise<void>>(null);
  return () => {
    running.current ??= request().finally(() => {
      running.current = null;
    });
    return running.current;
  };
}

/** What the map shows. Where a request fails, what was there stays. */
export function useMapData() {
  const [data, setData] = useState<Required<MapData>>({ books: [], depots: [], members: [] });
  const [isFirstLoad, setFirstLoad] = useState(true);
  const [office, setOffice] = useState<Organization | null>(null);

  const load = useAlone(async () => {
    const answer = await places.map().catch(() => null);
    if (answer?.success && answer.data) {
      const { books = [], depots = [], members = [] } = answer.data;
      setData({ books, depots, members });
    }
    setFirstLoad(false);
  });
  const loadOffice = useAlone(async () => {
    const answer = await places.organization().catch(() => null);
    if (answer?.success && answer.data) setOffice(answer.data);
  });
  return { data, office, isFirstLoad, load, loadOffice };
}
