import {
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker';

import { compressImage } from './compressImage';
import { filePart } from './filePart';

/** A picture on this device. */
export interface Picture {
  uri: string;
  /** In pixels. */
  width?: number;
  height?: number;
  /** In bytes, where the system tells it. */
  size?: number;
  /** What the address stands for, in a browser. */
  file?: Blob;
}

interface PickOptions {
  /** The proportions to crop to, width first; without them the picture stays whole. */
  crop?: [width: number, height: number];
  quality: number;
}

/** For pages that ask before they open the gallery; picking works without. */
export const askForGallery = async () => (await requestMediaLibraryPermissionsAsync()).granted;

/** The camera opens only with it. */
export const askForCamera = async () => (await requestCameraPermissionsAsync()).granted;

const pictureFrom =
  (launch: typeof launchImageLibraryAsync) =>
  async ({ crop, quality }: PickOptions): Promise<Picture | null> => {
    const { assets } = await launch({
      mediaTypes: ['images'],
      allowsEditing: !!crop,
      aspect: crop,
      quality,
    });
    const asset = assets?.[0];
    if (!asset) return null;
    const { uri, width, height, fileSize: size, file } = asset;
    return { uri, width, height, size, file };
  };

/** One picture of the gallery, or null when the member chose none. */
export const pickPicture = pictureFrom((options) => launchImageLibraryAsync(options));

/** Several pictures of the gallery at once; none when the member chose none. */
export async function pickPictures(most: number, quality: number): Promise<Picture[]> {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: ['images'],
    allowsMultipleSelection: true,
    selectionLimit: most,
    quality,
  });
  // Browsers know no limit.
  return (assets ?? []).slice(0, most).map(({ uri }) => ({ uri }));
}

/** A picture taken now, or null when the member took none. */
export const takePicture = pictureFrom((options) => launchCameraAsync(options));

/** What registrations accept. A picture whose size is unknown passes. */
export const isTooLarge = ({ size = 0 }: Picture) => size > 1048576;

/**
 * A form for `api.upload` with a photo as it was picked or taken. It is made anew on the way: cameras
 * write the place into their files.
 */
export const photoForm = async (
  part: string,
  fileName: string,
  { uri }: Picture,
  preset: 'avatar' | 'cover' | 'event' | 'corvane',
) => pictureForm(part, fileName, { uri: await compressImage(uri, preset) });

/** The same with a picture that the app has made anew already; or the given form, with the picture added. */
export async function pictureForm(
  part: string,
  fileName: string,
  picture: Picture,
  form = new FormData(),
): Promise<FormData> {
  form.append(part, await filePart(picture, fileName));
  return form;
}
