import { failureOf } from '../../../api/errors';
import { events, type EventInput } from '../../../api/events';
import { attempt } from '../../../utils/attempt';
import { pictureForm } from '../../../utils/pictures';

export interface NewPhoto {
  uri: string;
  caption: string;
}

/** The answer can be lost after the event was created: a second press must not create another. */
export async function createEvent(event: EventInput) {
  const isSame = (other: Partial<EventInput>) =>
    (['title', 'date', 'date_end', 'time_start', 'location'] as const).every(
      (name) => (other[name] ?? null) === event[name],
    );
  return events.create(event).catch(async (error: unknown) => {
    const coming =
      failureOf(error) === 'cut'
        ? await attempt(() => events.list({ status: 'upcoming', limit: 50 }))
        : null;
    const created = coming?.data?.find((other) => isSame(other as Partial<EventInput>));
    if (!created) throw error;
    return { success: true, data: { uuid: created.uuid } };
  });
}

/** The pictures in their order, their captions, and whether the first is to be the cover. */
export async function photosForm(photos: NewPhoto[], isCover: boolean): Promise<FormData> {
  const form = new FormData();
  for (const [index, photo] of photos.entries()) {
    await pictureForm('photos', `photo-${index}.jpg`, photo, form);
  }
  form.append('captions', JSON.stringify(photos.map(({ caption }) => caption)));
  if (isCover) form.append('is_cover', '1');
  return form;
}
