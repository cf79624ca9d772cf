import { pictureForm } from '../../../platform/device/pictures';

export interface NewPhoto {
  uri: string;
  caption: string;
}

export async function photosForm(photos: NewPhoto[], isFirstCover: boolean): Promise<FormData> {
  const form = new FormData();
  for (const [index, photo] of photos.entries()) {
    await pictureForm('photos', `photo-${index}.jpg`, photo, form);
  }
  form.append('captions', JSON.stringify(photos.map(({ caption }) => caption)));
  if (isFirstCover) form.append('is_cover', '1');
  return form;
}
