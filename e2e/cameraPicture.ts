import { rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import sharp from 'sharp';

/** The file that a phone's fake camera shows. */
export function cameraFile(name: string): string {
  const file = join(tmpdir(), `camera-${process.pid}-${name}.mjpeg`);
  process.once('exit', () => rmSync(file, { force: true }));
  return file;
}

/** Puts a picture before a fake camera, which reads its file each time the app opens the camera. */
export const holdBefore = (camera: string, picture: Buffer) =>
  sharp(picture)
    .resize(640, 480, { fit: 'contain', background: '#444' })
    .jpeg({ quality: 95 })
    .toFile(camera);
