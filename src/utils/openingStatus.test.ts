import { calendarDay, formatTime } from './dates';
import { computeStatusAt, formatNextWindow, nextWindowAt } from './openingStatus';

/** `moment('2 14:00')` is 14:00 on 2 June 2026 in Madagascar. That June starts on a Monday. */
const moment = (text: string) => {
  const [day, time] = text.split(' ');
  return Date.parse(`2026-06-0${day}T${time}:00+03:00`);
};
const written = (at: number) => `${calendarDay(at).slice(-1)} ${formatTime(at)}`;

const twoHalves = 'Lun-Ven 8h-12h, Lun-Ven 14h-17h, Sam 8h-12h';

test.each<[hours: unknown, at: string, status: string]>([
  [twoHalves, '2 12:30', 'closed until 2 14:00'],
  [twoHalves, '6 11:59', 'open'],
  [twoHalves, '6 12:00', 'closed until 8 08:00'],
  ['7j/7 8h-17h', '7 08:00', 'open'],
  ['7j/7 8h-17h', '7 17:00', 'closed until 8 08:00'],
  ['14h-17h', '7 13:58', 'closed until 7 14:00'],
  ['Lun. 9:30 - 12H', '1 09:30', 'open'],
  ['Sam 9h-12h30', '6 12:15', 'open'],
  ['Sam-Lun 9h-12h', '7 09:00', 'open'],
  ['Sam-Lun 9h-12h', '2 09:00', 'closed until 6 09:00'],
  ['Lun-Lun 9h-12h3', '2 09:00', 'closed until 8 09:00'],
  ['Lun 10h-11h', '1 11:00', 'closed until 8 10:00'],
  ['Lun, Mer 8h-12h', '1 09:00', 'closed until 3 08:00'],
  ['Lundi au vendredi 8h-17h, Sam 8h-12h', '1 09:00', 'closed until 6 08:00'],
  ['Lun-Ven 8h-12h, 14h-17h', '5 15:00', 'open'],
  ['Lun-Ven 8h-12h, 14h-17h', '7 15:00', 'closed until 8 08:00'],
  ['Lundi au vendredi 8h-12h, 14h-17h, Sam 8h-12h', '1 15:00', 'closed until 6 08:00'],
  ['Lun-Ven 8h-12h 14h-17h Sam 9h-12h', '1 15:00', 'open'],
  ['Lun-Ven 8h-12h et 14h-17h; Sam 9h-12h', '1 15:00', 'open'],
  ['Lun-Ven 8h-12h et 14h-17h; Sam 9h-12h', '5 17:00', 'closed until 6 09:00'],
  ['Lun-Ven 8h-12h 14h-17h Sam 9h-12h', '5 17:00', 'closed until 6 09:00'],
  ['"Mar 8h-12h"', '2 08:00', 'open'],
  ['[{"day":"Mardi","hours":"8h-12h"}]', '1 09:00', 'closed until 2 08:00'],
  ['22h-2h', '1 23:00', 'closed'],
])('%j on June %s: %s', (hours, at, status) => {
  const next = nextWindowAt(hours, moment(at));
  const found = computeStatusAt(hours, moment(at));
  expect(found === 'closed' && next ? `closed until ${written(next.at)}` : found).toBe(status);
});

test.each([
  ['closed', ['Fermé', 'FERMÉS', 'ferme', 'closed']],
  ['appointment', ['Sur RDV', 'surrdv', 'sur rendez-vous', 'Libre', 'À la demande', 'on-demand']],
  ['unknown', [undefined, null, ' ', {}, [], 12, 'Horaires variables', 'Fermée']],
  ['unknown', ['Lundi au vendredi 8h-17h', 'Lun.-Ven. 8h-17h', '8h-24h', '8h5-12h']],
])('%s at any time, with no next opening: %j', (status, texts) => {
  for (const hours of texts) {
    expect([hours, computeStatusAt(hours, moment('1 09:00'))]).toEqual([hours, status]);
    expect(nextWindowAt(hours, moment('1 09:00'))).toBeNull();
  }
});

test('the next opening is told by the day of today', () => {
  const now = moment('1 19:00');
  const told = ['1 08:00', '2 14:30', '8 10:00'].map((at) => formatNextWindow(moment(at), now));
  expect(told).toEqual(["aujourd'hui 08h", 'demain 14h30', 'lun. 10h']);
  expect(formatNextWindow(moment('8 10:00'), now, [], 'en')).toBe('Mon 10:00');
  expect(formatNextWindow(null, now)).toBeNull();
});
