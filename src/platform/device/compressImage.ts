import { whileSignedIn } from './signedIn';

const COVER = { width: 600, compress: 0.82 };
const PRESETS = new Map([
  ['avatar', { width: 400, compress: 0.8 }],
  ['cover', COVER],
  ['event', { width: 1200, compress: 0.85 }],
  ['corvane', { width: 1000, compress: 0.8 }],
]);

/** Never fails: a picture that cannot be made smaller is sent as it is. */
export const compressImage = (uri: string, preset?: string) => whileSignedIn(compress(uri, preset));

async function compress(uri: string, preset = 'cover'): Promise<string> {
  const { width, compress: quality } = PRESETS.get(preset) ?? COVER;
  try {
    const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
    const context = ImageManipulator.manipulate(uri).resize({ width });
    const image = await context.renderAsync();
    const saved = await image.saveAsync({ format: SaveFormat.JPEG, compress: quality });
    // Free both pictures now: modest phones run out of memory before the garbage collector comes.
    context.release();
    image.release();
    return saved.uri;
  } catch (error) {
    console.warn(
      '[imageCompress] Échec compression, URI originale utilisée :',
      error instanceof Error ? error.message : 'image illisible',
    );
    return uri;
  }
}
