import type { Event } from '../../../api/events';

/** The service writes "18:30" or "18:30:00". */
export const hoursOf = (time?: string | null) => time?.slice(0, 5) ?? '';

export const attendanceOf = ({ attendee_count: count = 0, max_attendees: most }: Event) =>
  `${count}${most ? `/${most}` : ''} inscrit${count > 1 ? 's' : ''}`;
