import type { User } from '../../../api/auth';
import { reviews, type Review } from '../../../api/reviews';
import { ask } from '../../../feedback/ask';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useSend } from '../../../hooks/useSend';

const FAILURE = 'Erreur de chargement';

export function useReviews(reader: User | null, author?: string) {
  const { send, isBusy } = useSend();
  const list = usePaginatedList({
    key: ['reviews', 'list', author],
    fetcher: (page) => reviews.list({ limit: 20, page, author }),
    shows: ['reviews'],
    failure: () => FAILURE,
  });

  const remove = async ({ uuid }: Review) => {
    const answer = await send(() => reviews.remove(uuid), {
      key: uuid,
      done: 'Revue supprimée',
      refusal: 'Erreur lors de la suppression.',
      failure: () => 'Erreur réseau.',
    });
    if (answer) list.change((rows) => rows.filter((row) => row.uuid !== uuid));
  };

  const askToRemove = (review: Review) => {
    if (isBusy(review.uuid)) return;
    ask(
      'Supprimer cette revue ?',
      `« ${review.title} » sera supprimée définitivement, ainsi que tous ses commentaires. Cette action est irréversible.`,
      { yes: 'Supprimer', onYes: () => remove(review), isDestructive: true },
    );
  };

  return {
    list: author ? { ...list, data: list.data.filter((row) => row.author_uuid === author) } : list,
    isRemoving: ({ uuid }: Review) => isBusy(uuid),
    mayRemove: ({ author_uuid: writer }: Review) =>
      !!reader && (writer === reader.uuid || reader.role === 'super_admin'),
    askToRemove,
  };
}
