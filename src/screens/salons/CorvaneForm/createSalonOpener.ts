import type { ApiResponse } from '../../../api/client';
import { failureOf } from '../../../api/errors';
import { salons, type SalonText } from '../../../api/salons';
import { attempt } from '../../../utils/attempt';

/**
 * Opens one salon, however often its form is sent: the answer can be lost after the salon was opened,
 * and the connection stay away for a while.
 */
export function createSalonOpener(member?: string) {
  /** Sent without an answer: it may be there. */
  let inDoubt: SalonText | null = null;

  const findOpened = async () => {
    const { data = [] } = await salons.mine({ limit: 20, offset: 0 });
    return data.find(
      (salon) =>
        salon.creator_uuid === member &&
        salon.name === inDoubt?.name &&
        salon.theme === inDoubt.theme,
    );
  };
  const create = async (text: SalonText): Promise<ApiResponse<{ uuid: string }>> => {
    const opened = inDoubt && (await findOpened());
    if (opened) {
      // The form may say something else by now.
      return { ...(await salons.update(opened.uuid, text)), data: { uuid: opened.uuid } };
    }
    inDoubt = null;
    return salons.create(text).catch((error: unknown) => {
      if (failureOf(error) === 'unknown') inDoubt = text;
      throw error;
    });
  };

  /** About a book where the member came from one. */
  return async (text: SalonText, bookId?: string) => {
    const answer = await create(text);
    const uuid = answer.data?.uuid;
    // A salon without its book is a salon all the same: its moderator can choose one there.
    if (answer.success && uuid && bookId) await attempt(() => salons.setBook(uuid, { bookId }));
    return answer;
  };
}
