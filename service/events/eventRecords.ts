import type { Context } from 'hono';

import type { Event } from '../../src/api/events';
import { parseCoordsFromUrl } from '../../src/utils/mapLinks';
import { haversineDistance, pinnedPosition } from '../../src/utils/positions';
import { rowInPath } from '../http';
import { accountById, publicName } from '../members/accounts';
import type { Account } from '../members/members';
import type { MemberEnv } from '../signedIn';
import type { Store } from '../store';
import type { StoredEvent } from './events';

function distanceTo(event: StoredEvent, reader: Account): number | null {
  const home = pinnedPosition(reader);
  const place = event.position ?? parseCoordsFromUrl(event.location_url);
  return home && place ? haversineDistance(home.lat, home.lng, place.lat, place.lng) : null;
}

export function eventSummary(store: Store, event: StoredEvent, reader: Account): Event {
  const { photos, attendeeIds } = event;
  return {
    uuid: event.uuid,
    title: event.title,
    description: event.description,
    date: event.date,
    date_end: event.date_end,
    time_start: event.time_start,
    time_end: event.time_end,
    location: event.location,
    max_attendees: event.max_attendees,
    attendee_count: attendeeIds.length,
    my_registration: attendeeIds.includes(reader.id) ? 'confirmed' : null,
    organizer_name: publicName(accountById(store, event.organizerId)),
    cover_photo: photos[0]?.url ?? null,
    photo_count: photos.length,
    distance: distanceTo(event, reader),
  };
}

export function eventRecord(store: Store, event: StoredEvent, reader: Account): Event {
  const { organizerId, position, attendeeIds, comments: _, ...written } = event;
  const organizer = accountById(store, organizerId);
  return {
    ...eventSummary(store, event, reader),
    ...written,
    latitude: position?.lat ?? null,
    longitude: position?.lng ?? null,
    organizer_uuid: organizer?.uuid ?? null,
    // An organiser who has named a contact keeps their own number private.
    organizer_phone: event.contact_organizer ? null : organizer?.phone,
    attendees: attendeeIds.map((id) => {
      const member = accountById(store, id);
      return {
        uuid: member?.uuid ?? null,
        name: publicName(member),
        avatar_url: member?.avatar_url,
      };
    }),
  };
}

export const eventOf = (c: Context<MemberEnv>): StoredEvent =>
  rowInPath(c, c.var.store.events, 'event', 'Événement introuvable.');
