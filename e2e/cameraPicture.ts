import { tmpdir } from 'node:os';
import { join } from 'node:path';
import sharp from 'sharp';

/** Where the fake camera of a phone finds what it sees. */
export const cameraFile = (name: string) => join(tmpdir(), `camera-${process.pid}-${name}.mjpeg`);

/** Holds a picture before the camera: it looks anew each time that the app opens it. */
export const holdBefore = (camera: string, picture: Buffer) =>
  sharp(picture)
    .resize(640, 480, { fit: 'contain', background: '#444' })
    .jpeg({ quality: 95 })
    .toFile(camera);
