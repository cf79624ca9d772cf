import { events, type Event, type EventInput } from '../../../api/events';
import { makeOnce } from '../../../api/makeOnce';
import { pictureForm } from '../../../utils/pictures';
import { fieldsOf } from './eventForm';

export interface NewPhoto {
  uri: string;
  caption: string;
}

/** What tells an event of a list from the others, in the fields' own writing. */
function marksOf(event: Partial<Event>): string {
  const { title, date, time_start: time, location } = fieldsOf(event);
  return JSON.stringify([title, date, time, location]);
}

/** A second press must not create the event again. */
export const createEvent = (event: EventInput) =>
  makeOnce(
    () => events.create(event),
    async () => {
      const { data: coming } = await events.list({ status: 'upcoming', limit: 50 });
      const created = coming?.find((other) => marksOf(other) === marksOf(event));
      return created && { success: true, data: { uuid: created.uuid } };
    },
  );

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
