import { pictureForm } from '../../../utils/pictures';

export interface NewPhoto {
  uri: string;
  caption: string;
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
