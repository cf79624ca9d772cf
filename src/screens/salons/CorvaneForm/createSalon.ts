import { failureOf } from '../../../api/errors';
import { salons, type SalonText } from '../../../api/salons';
import { attempt } from '../../../utils/attempt';

/** The answer can be lost after the salon was opened: a second press must not open another. */
async function findOpened({ name, theme }: SalonText, member?: string) {
  const own = await attempt(() => salons.mine({ limit: 20, offset: 0 }));
  return own?.data?.find(
    (salon) => salon.creator_uuid === member && salon.name === name && salon.theme === theme,
  );
}

/** Opens a salon, about a book where the member came from one. */
export async function createSalon(text: SalonText, member?: string, bookId?: string) {
  const answer = await salons.create(text).catch(async (error: unknown) => {
    const opened = failureOf(error) === 'cut' ? await findOpened(text, member) : undefined;
    if (!opened) throw error;
    return { success: true, data: { uuid: opened.uuid } };
  });
  const uuid = answer.data?.uuid;
  // A salon without its book is a salon all the same: its moderator can choose one there.
  if (answer.success && uuid && bookId) await attempt(() => salons.setBook(uuid, { bookId }));
  return answer;
}
