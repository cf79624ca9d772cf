import { api } from './client/api';
import { changing } from './client/changing';
import { refusalIn } from './client/errors';
import type { Flag } from './client/oneForm';
import { path, withQuery } from './client/path';
import { hasNew, saysNow } from './client/proofs';
import { saveOver, type Edit } from './client/saveOver';

export interface EventPhoto {
  uuid: string;
  url: string;
  caption?: string | null;
}

interface EventAttendee {
  uuid?: string | null;
  /** Missing for members who have left. */
  name?: string;
  avatar_url?: string | null;
}

export interface EventComment {
  uuid: string;
  author_uuid?: string | null;
  author_name: string;
  author_avatar?: string | null;
  body: string;
  created_at: string;
}

export type Recurrence = 'none' | 'weekly' | 'biweekly' | 'monthly' | 'yearly';

/** Lists and the event's own record each fill part of the fields. */
export interface Event {
  uuid: string;
  title: string;
  description?: string | null;
  /** "2026-06-15", with or without a time. The first day, when the event lasts several. */
  date: string;
  date_end?: string | null;
  /** "18:30", with or without seconds. */
  time_start?: string | null;
  time_end?: string | null;
  location?: string | null;
  location_url?: string | null;
  /** A position comes as `latitude` and `longitude`, or as `lat` and `lng`. */
  latitude?: number | null;
  lat?: number | null;
  longitude?: number | null;
  lng?: number | null;
  /** 0 or missing: no limit. */
  max_attendees?: number | null;
  attendee_count?: number;
  /** Only "confirmed" means that the member has a place. */
  my_registration?: string | null;
  my_registration_status?: string | null;
  organizer_uuid?: string | null;
  organizer_name?: string | null;
  organizer_phone?: string | null;
  contact_organizer?: string | null;
  allow_comments?: Flag | null;
  is_free?: Flag | null;
  price?: string | null;
  registration_deadline?: string | null;
  /** 0: members can cancel at any time. */
  cancellation_deadline_days?: number | null;
  recurrence?: Recurrence | null;
  recurrence_end?: string | null;
  photos?: EventPhoto[];
  attendees?: EventAttendee[];
  cover_photo?: string | null;
  photo_count?: number;
  distance?: number | null;
}

/** Saved as a whole each time. */
export interface EventInput {
  title: string;
  description: string;
  date: string;
  date_end: string | null;
  time_start: string | null;
  time_end: string | null;
  location: string | null;
  location_url: string | null;
  max_attendees: number | null;
  recurrence: Recurrence;
  recurrence_end: string | null;
  contact_organizer: string | null;
  allow_comments: boolean;
  is_free: boolean;
  price: string | null;
  registration_deadline: string | null;
  cancellation_deadline_days: number;
}

interface EventQuery {
  status: 'upcoming' | 'past';
  limit: number;
  page?: number;
}

const eventPath = (uuid: string) => path`/api/events/${uuid}`;

/** Nobody else can give or take the member's place, so the event's state proves the change. */
const hasPlace = (uuid: string, wanted: boolean) => ({
  proof: saysNow(
    () => events.get(uuid),
    ({ my_registration: one, my_registration_status: other }) =>
      [one, other].includes('confirmed') === wanted,
  ),
});

export const events = {
  list: (query: EventQuery) => api.list<Event>(withQuery('/api/events', { ...query })),
  get: (uuid: string) => api.get<Event>(eventPath(uuid)),
  create: (event: EventInput) => changing('events').post<{ uuid: string }>('/api/events', event),
  update: (uuid: string, edit: Edit<Partial<Event>, EventInput>) =>
    saveOver(
      () => events.get(uuid),
      edit,
      (event) => changing(`events ${uuid}`).patch(eventPath(uuid), event),
    ),
  remove: (uuid: string) => changing(`events ${uuid}`).delete(eventPath(uuid)),

  register: (uuid: string) =>
    changing(`events ${uuid}`).set(`${eventPath(uuid)}/register`, {}, hasPlace(uuid, true)),
  unregister: (uuid: string) =>
    changing(`events ${uuid}`).delete(
      `${eventPath(uuid)}/register`,
      undefined,
      hasPlace(uuid, false),
    ),

  /** The form has the parts "photos" and "captions". With "is_cover", the first photo becomes the cover. */
  addPhotos: (uuid: string, photos: FormData) =>
    changing(`events ${uuid}`).upload(`${eventPath(uuid)}/photos`, photos),
  removePhoto: (uuid: string, photo: string) =>
    changing(`events ${uuid}`).delete(path`/api/events/${uuid}/photos/${photo}`),

  comments: (uuid: string) => api.list<EventComment>(`${eventPath(uuid)}/comments`),
  comment: (uuid: string, body: string) =>
    changing(`eventComments ${uuid}`).post(
      `${eventPath(uuid)}/comments`,
      { body },
      {
        proof: hasNew(
          () => events.comments(uuid),
          (known, me) => known.author_uuid === me && known.body === body,
        ),
      },
    ),
  removeComment: (uuid: string, comment: string) =>
    changing(`eventComments ${uuid}`).delete(path`/api/events/${uuid}/comments/${comment}`),

  async exportAttendees(uuid: string): Promise<string> {
    const { data, ...answer } = await api.file(`${eventPath(uuid)}/attendees/export`);
    if (!data) throw refusalIn(answer, 'Export échoué');
    return new TextDecoder().decode(data);
  },
};
