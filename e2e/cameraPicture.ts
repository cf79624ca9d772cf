import { rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import sharp from 'sharp';

/** Where the fake camera of a phone finds what it sees. */
export function cameraFile(name: string): string {
  const file = join(tmpdir(), `camera-${process.pid}-${name}.mjpeg`);
  process.once('exit', () => rmSync(file, { force: true }));
  return file;
}

/** Holds a picture before the camera: it looks anew each time that the app opens it. */
export const holdBefore = (camera: string, picture: Buffer) =>
  sharp(picture)
    .resize(640, 480, { fit: 'contain', background: '#444' })
    .jpeg({ quality: 95 })
    .toFile(camera);
