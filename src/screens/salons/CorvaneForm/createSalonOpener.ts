import type { ApiResponse } from '../../../api/client/api';
import { attempt } from '../../../api/client/attempt';
import { failureOf } from '../../../api/client/errors';
import { salons, textOfSalon, type SalonText } from '../../../api/salons';

/**
 * Creates one salon, however often its form is sent: when the answer to a request is lost, the salon
 * may exist all the same.
 */
export function createSalonOpener(member?: string) {
  let unanswered: SalonText | null = null;

  const findOpened = async () => {
    const { data = [] } = await salons.mine({ limit: 20, offset: 0 });
    return data.find(
      (salon) =>
        salon.creator_uuid === member &&
        salon.name === unanswered?.name &&
        salon.theme === unanswered.theme,
    );
  };
  const create = async (text: SalonText): Promise<ApiResponse<{ uuid: string }>> => {
    const opened = unanswered && (await findOpened());
    if (opened) {
      // The form may have changed since.
      const edit = { before: opened, typed: text, fieldsOf: textOfSalon };
      return { ...(await salons.update(opened.uuid, edit)), data: { uuid: opened.uuid } };
    }
    unanswered = null;
    return salons.create(text).catch((error: unknown) => {
      if (failureOf(error) === 'unknown') unanswered = text;
      throw error;
    });
  };

  return async (text: SalonText, bookId?: string) => {
    const answer = await create(text);
    const uuid = answer.data?.uuid;
    // When this fails, the moderator can still choose the book in the room.
    if (answer.success && uuid && bookId) await attempt(() => salons.setBook(uuid, { bookId }));
    return answer;
  };
}
