const COVER = { width: 600, compress: 0.82 };
const PRESETS = new Map([
  ['avatar', { width: 400, compress: 0.8 }],
  ['cover', COVER],
  ['event', { width: 1200, compress: 0.85 }],
  ['corvane', { width: 1000, compress: 0.8 }],
]);

/** A smaller JPEG of a local picture, or the picture itself when that fails: never an error. */
export async function compressImage(uri: string, preset = 'cover'): Promise<string> {
  const { width, compress } = PRESETS.get(preset) ?? COVER;
  try {
    const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
    const context = ImageManipulator.manipulate(uri).resize({ width });
    const image = await context.renderAsync();
    const saved = await image.saveAsync({ format: SaveFormat.JPEG, compress });
    // Two full pictures in memory are a lot for a modest phone: not left to the collector.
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
