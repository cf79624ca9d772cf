import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';

import { logAction } from '../configuration/adminLog';
import { ok, rowInPath } from '../http';
import { adminsOnly, type MemberEnv } from '../signedIn';
import { receiveFiles } from '../uploads/uploads';
import { eventOf } from './eventRecords';

const MOST_PHOTOS = 10;

function captionsIn(text: unknown): unknown[] {
  try {
    const captions: unknown = JSON.parse(String(text));
    return Array.isArray(captions) ? captions : [];
  } catch {
    return [];
  }
}

export const eventPhotos = new Hono<MemberEnv>();

eventPhotos.post('/:event/photos', adminsOnly, async (c) => {
  const event = eventOf(c);
  const { captions, is_cover: isCover } = await c.req.parseBody();
  const urls = await receiveFiles(c, 'photos', MOST_PHOTOS);
  const photos = urls.map((url, index) => ({
    uuid: randomUUID(),
    url,
    caption: String(captionsIn(captions)[index] ?? ''),
  }));
  // The first picture of an event is its cover.
  event.photos = isCover === '1' ? [...photos, ...event.photos] : [...event.photos, ...photos];
  logAction(c, 'event_update', event.title);
  return ok(c);
});

eventPhotos.delete('/:event/photos/:photo', adminsOnly, (c) => {
  const event = eventOf(c);
  const photo = rowInPath(c, event.photos, 'photo', 'Photo introuvable.');
  event.photos = event.photos.filter((other) => other !== photo);
  logAction(c, 'event_update', event.title);
  return ok(c);
});
