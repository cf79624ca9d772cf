import type { EventInput, EventPhoto } from '../../src/api/events';
import type { Position } from '../../src/api/places';
import type { Subject } from '../store';
import { eventComments } from './eventComments';
import { eventPhotos } from './eventPhotos';
import { eventPictures } from './eventPictures';
import { eventRoutes } from './eventRoutes';
import { seedEvents } from './seedEvents';

interface StoredEventComment {
  uuid: string;
  memberId: number;
  body: string;
  created_at: string;
}

export interface StoredEvent extends EventInput {
  uuid: string;
  organizerId: number;
  /** The position of `location`. Without it, the one in the map link is used, if there is one. */
  position?: Position;
  photos: EventPhoto[];
  /** In the order of registration. */
  attendeeIds: number[];
  comments: StoredEventComment[];
}

export const events: Subject<{ events: StoredEvent[] }> = {
  seed: () => ({ events: seedEvents() }),
  routes: [
    ['/uploads/events', eventPictures],
    ['/api/events', eventRoutes],
    ['/api/events', eventPhotos],
    ['/api/events', eventComments],
  ],
};
