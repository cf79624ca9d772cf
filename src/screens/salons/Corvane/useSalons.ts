import type { Topic } from '../../../api/client/reloads';
import { salons, type Salon } from '../../../api/salons';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useRecord } from '../../../hooks/useRecord';
import { useAuth } from '../../../session/AuthProvider';

const PAGE_SIZE = 20;

const uuidsOf = (rows: Salon[]) => new Set(rows.map(({ uuid }) => uuid));

function mergeSalons(mine: Salon[], all: Salon[], member?: string): Salon[] {
  const isOwn = (salon: Salon) => !!member && salon.creator_uuid === member;
  const known = uuidsOf(mine);
  return [
    ...mine.filter(isOwn),
    ...mine.filter((salon) => !isOwn(salon)),
    ...all.filter(({ uuid }) => !known.has(uuid)),
  ];
}

/** The member's own salons stay on top during a search, which only filters the others. */
export function useSalons(search: string) {
  const { user } = useAuth();
  const fresh = { shows: ['salons', 'salonMessages'] satisfies Topic[], freshFor: 0 };
  const all = usePaginatedList({
    key: ['salons', search],
    fetcher: (page) => salons.list({ limit: PAGE_SIZE, offset: (page - 1) * PAGE_SIZE, q: search }),
    ...fresh,
  });
  const { data: mine = [], ...own } = useRecord(
    ['my salons'],
    () => salons.mine({ limit: PAGE_SIZE, offset: 0 }),
    fresh,
  );
  return {
    list: {
      ...all,
      data: mergeSalons(mine, all.data, user?.uuid),
      loading: all.loading || own.isLoading,
      reset: () => {
        all.reset();
        own.retry();
      },
      onRefresh: async () => {
        const [hasCome] = await Promise.all([all.onRefresh(), own.refresh()]);
        return hasCome;
      },
    },
    // `mine` is one page of the member's salons. The others are known by `my_role`.
    joined: uuidsOf([...mine, ...all.data.filter(({ my_role: role }) => role)]),
  };
}
