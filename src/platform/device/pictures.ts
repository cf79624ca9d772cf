import AsyncStorage from '@react-native-async-storage/async-storage';
import {
  getPendingResultAsync,
  launchCameraAsync,
  launchImageLibraryAsync,
  type ImagePickerOptions,
  requestCameraPermissionsAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker';
import { Platform } from 'react-native';

import { compressImage } from './compressImage';
import { bytesOf, filePart, type LocalFile } from './filePart';
import { whileSignedIn } from './signedIn';
import { inSystemWindow } from './systemWindow';

export interface Picture extends LocalFile {
  width?: number;
  height?: number;
  bytes?: number;
  isShrunk?: boolean;
}

interface PickOptions {
  /** Width to height. Without it the picture is not cropped. */
  crop?: [width: number, height: number];
  quality: number;
  /** Names the field of a form, which then gets a photo that was taken just before Android ended the app. */
  field?: string;
}

/** Optional: picking a picture works without this permission. */
export const askForGallery = async () => (await requestMediaLibraryPermissionsAsync()).granted;

export const askForCamera = async () => (await requestCameraPermissionsAsync()).granted;

type Launch = typeof launchImageLibraryAsync;

async function assetsOf(launch: Launch, options: ImagePickerOptions) {
  const answer = await whileSignedIn(
    inSystemWindow(() => launch({ mediaTypes: ['images'], ...options })),
  );
  return answer?.assets ?? [];
}

const AWAITING = 'tezi_awaiting_picture';

/**
 * A modest Android phone may end the app while its camera or gallery is open. The photo is there
 * once the app runs again, and the member's next attempt finds it.
 */
async function rescued(field: string) {
  if (Platform.OS !== 'android') return undefined;
  const awaiting = await AsyncStorage.getItem(AWAITING);
  await AsyncStorage.setItem(AWAITING, field);
  const left = await getPendingResultAsync();
  return awaiting === field && left && 'assets' in left ? left.assets?.[0] : undefined;
}

const pictureFrom =
  (launch: Launch) =>
  async ({ crop, quality, field }: PickOptions): Promise<Picture | null> => {
    const options = { allowsEditing: !!crop, aspect: crop, quality };
    const asset =
      (field && (await rescued(field).catch(() => undefined))) ||
      (await assetsOf(launch, options))[0];
    if (!asset) return null;
    const { uri, width, height, fileSize: bytes, file } = asset;
    return { uri, width, height, bytes, file };
  };

/** From the gallery; null when the member chooses none. `photoForm` makes it ready to be sent. */
export const pickPicture = pictureFrom((options) => launchImageLibraryAsync(options));

export async function pickPictures(most: number, quality: number): Promise<Picture[]> {
  const assets = await assetsOf(launchImageLibraryAsync, {
    allowsMultipleSelection: true,
    selectionLimit: most,
    quality,
  });
  // Browsers ignore `selectionLimit`.
  return assets.slice(0, most).map(({ uri }) => ({ uri }));
}

export const takePicture = pictureFrom((options) => launchCameraAsync(options));

/** Registrations accept up to 1 MB. A picture of unknown size passes. */
export const isTooLarge = ({ bytes = 0 }: Picture) => bytes > 1048576;

type Preset = 'avatar' | 'cover' | 'event' | 'corvane';

/** Makes the file smaller, and removes the place where the picture was taken, which cameras write into it. */
export async function shrunk(picture: Picture, preset: Preset): Promise<Picture> {
  if (picture.isShrunk) return picture;
  const uri = await compressImage(picture.uri, preset);
  if (uri === picture.uri) return picture;
  return { uri, bytes: await bytesOf(uri), isShrunk: true };
}

/** Makes the picture smaller and puts it into a new form, as the field `part`. */
export const photoForm = async (part: string, fileName: string, picture: Picture, preset: Preset) =>
  pictureForm(part, fileName, { uri: (await shrunk(picture, preset)).uri });

/** Adds the picture as it is, also to a `form` that has other fields. */
export async function pictureForm(
  part: string,
  fileName: string,
  picture: Picture,
  form = new FormData(),
): Promise<FormData> {
  form.append(part, await filePart(picture, fileName));
  return form;
}
