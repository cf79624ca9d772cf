import type { EventPhoto } from '../../src/api/events';
import { calendarDay } from '../../src/utils/dates';
import { daysAgo, pick, uuidOf } from '../demoValues';
import { READERS } from '../members/seedAccounts';
import type { StoredEvent } from './events';

const PLACES = [
  { location: 'Bibliothèque nationale, Anosy', position: { lat: -18.9172, lng: 47.5216 } },
  { location: 'Maison des associations, Analakely', position: { lat: -18.9055, lng: 47.5254 } },
  { location: 'Jardin d’Ambohijatovo', position: { lat: -18.9113, lng: 47.5291 } },
  { location: 'Kiosque de lecture, Isoraka', position: { lat: -18.9128, lng: 47.5198 } },
  { location: 'Salle paroissiale, Ivandry', position: { lat: -18.8779, lng: 47.5352 } },
];

type Row = Partial<StoredEvent> & { title: string; inDays: number };

const members = (count: number, from = 12) =>
  Array.from({ length: count }, (_, index) => from + index);

const photosOf = (number: number, ...captions: string[]): EventPhoto[] =>
  captions.map((caption, index) => ({
    uuid: uuidOf('e1', 10 * number + index),
    url: `/uploads/events/${10 * number + index}.svg`,
    caption,
  }));

/** The first member is reminded of it. */
export const REMINDED_EVENT = {
  uuid: uuidOf('e', 4),
  title: 'Club de lecture : un roman, trois voix',
};

const COMING: Row[] = [
  {
    title: 'Lecture du soir sous les jacarandas',
    inDays: 0,
    time_start: '18:00',
    time_end: '20:00',
    attendeeIds: members(9),
    photos: photosOf(1, ''),
  },
  {
    title: 'Atelier reliure : sauver un livre abîmé',
    inDays: 1,
    max_attendees: 8,
    attendeeIds: [2, 4, ...members(5)],
    comments: [
      {
        uuid: uuidOf('e2', 1),
        memberId: 2,
        body: 'J’apporte de la colle et deux presses.',
        created_at: daysAgo(0.4),
      },
    ],
  },
  {
    title: 'Rencontre avec une conteuse d’Ambositra',
    inDays: 3,
    max_attendees: 20,
    attendeeIds: members(20),
    photos: photosOf(3, 'La conteuse et son valiha', 'Le public de l’an dernier'),
  },
  {
    title: REMINDED_EVENT.title,
    inDays: 5,
    max_attendees: 12,
    attendeeIds: [1, 3, ...members(4)],
    cancellation_deadline_days: 3,
  },
  {
    title: 'Deux jours pour les livres voyageurs',
    inDays: 9,
    description:
      'On échange, on répare, on raconte. Le repas du premier soir est compris ; les enfants viennent gratuitement avec un adulte.',
    is_free: false,
    price: '5000 Ar',
    photos: photosOf(5, 'Le grand déballage', 'Un coin pour les enfants', 'Le soir, on raconte'),
    max_attendees: 60,
    attendeeIds: members(27),
  },
  {
    title: 'Réunion des points relais',
    inDays: 12,
    allow_comments: false,
    is_free: false,
    price: '',
    contact_organizer: 'relais@tezi-varandel.example',
  },
  {
    title: 'Pique-nique littéraire au lac',
    inDays: 14,
    location: 'Lac Anosy, côté jardin',
    position: undefined,
    location_url: 'https://maps.example/place/@-18.9187,47.5219,17z',
  },
  {
    title: 'Troc de bandes dessinées',
    inDays: 16,
    organizerId: 2,
    contact_organizer: 'Tahina, 034 00 000 02 - 032 00 000 02 (après 17 h)',
    attendeeIds: members(6),
    photos: photosOf(8, ''),
  },
];

const USUAL = [
  'Club de lecture du quartier',
  'Heure du conte pour les petits',
  'Atelier d’écriture : une page, une heure',
  'Bourse aux livres de classe',
  'Café des lecteurs',
  'Soirée poésie à voix haute',
];
const TIMES = ['09:00', '10:30', '14:00', '17:30', '18:30'];

const usual = (number: number, inDays: number): Row => ({
  title: pick(USUAL, number, 91),
  inDays,
  attendeeIds: [...new Set([pick(READERS, number, 92), ...members(number % 14, 15)])],
  photos: number % 3 === 0 ? photosOf(number, '') : [],
});

/** The first member goes to these, and to the reading club in five days. */
const AWAITED: Row[] = [
  {
    title: 'Lecture à deux voix pour les grands-parents',
    inDays: 1,
    attendeeIds: [1, ...members(6)],
  },
  {
    title: 'Visite d’une imprimerie d’Ankorondrano',
    inDays: 20,
    attendeeIds: [1, 2, ...members(3)],
  },
];

export function seedEvents(): StoredEvent[] {
  const later = Array.from({ length: 10 }, (_, index) => usual(9 + index, 21 + 7 * index));
  const past = Array.from({ length: 20 }, (_, index) => usual(19 + index, -3 - 9 * index));
  return [...COMING, ...later, ...past, ...AWAITED].map(({ inDays, ...row }, index) => {
    const time = pick(TIMES, index, 93);
    return {
      uuid: uuidOf('e', index + 1),
      organizerId: 5,
      description:
        'Venez comme vous êtes, avec un livre à faire découvrir. Il y aura du thé, et de quoi s’asseoir.',
      date: calendarDay(daysAgo(-inDays)),
      date_end: row.title.startsWith('Deux jours') ? calendarDay(daysAgo(-inDays - 1)) : null,
      time_start: time,
      time_end: null,
      ...pick(PLACES, index, 94),
      location_url: null,
      max_attendees: null,
      recurrence: 'none',
      recurrence_end: null,
      contact_organizer: null,
      allow_comments: true,
      is_free: true,
      price: null,
      registration_deadline: null,
      cancellation_deadline_days: 1,
      photos: [],
      attendeeIds: [],
      comments: [],
      // A copy, or a reset of the demo would keep the registrations made meanwhile.
      ...structuredClone(row),
    };
  });
}
