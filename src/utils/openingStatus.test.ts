import { computeStatusAt, formatNextWindow, formatWindow, nextWindowAt } from './openingStatus';

/** The first week of June 2026 starts on a Monday. */
const at = (day: number, time: string) => new Date(`2026-06-0${day}T${time}:00`);
const [MONDAY, TUESDAY, SATURDAY, SUNDAY] = [1, 2, 6, 7] as const;

const twoHalves = 'Lun-Ven 8h-12h, Lun-Ven 14h-17h, Sam 8h-12h';

test.each([
  [twoHalves, TUESDAY, '12:30', 'closed', at(TUESDAY, '14:00')],
  [twoHalves, SATURDAY, '11:59', 'open'],
  [twoHalves, SATURDAY, '12:00', 'closed', at(8, '08:00')],
  ['7j/7 8h-17h', SUNDAY, '08:00', 'open'],
  ['7j/7 8h-17h', SUNDAY, '17:00', 'closed', at(8, '08:00')],
  ['14h-17h', SUNDAY, '13:58', 'closed', at(SUNDAY, '14:00')],
  ['Lun. 9:30 - 12H', MONDAY, '09:30', 'open'],
  ['Sam-Lun 9h-12h', SUNDAY, '09:00', 'open'],
  ['Sam-Lun 9h-12h', TUESDAY, '09:00', 'closed', at(SATURDAY, '09:00')],
  ['Lun-Lun 9h-12h3', TUESDAY, '09:00', 'closed', at(8, '09:00')],
  ['Lun 10h-11h', MONDAY, '11:00', 'closed', at(8, '10:00')],
  ['Lun, Mer 8h-12h', MONDAY, '09:00', 'closed', at(3, '08:00')],
  ['Lundi au vendredi 8h-17h, Sam 8h-12h', MONDAY, '09:00', 'closed', at(SATURDAY, '08:00')],
  ['"Mar 8h-12h"', TUESDAY, '08:00', 'open'],
  ['22h-2h', MONDAY, '23:00', 'closed'],
  ...['Fermé', 'FERMÉS', 'closed'].map((text) => [text, MONDAY, '09:00', 'closed'] as const),
  ...['Sur RDV', 'surrdv', 'sur rendez-vous', 'Libre', 'À la demande', 'on-demand'].map(
    (text) => [text, MONDAY, '09:00', 'appointment'] as const,
  ),
  ...[
    undefined,
    null,
    ' ',
    {},
    [],
    12,
    'Horaires variables',
    'Lundi au vendredi 8h-17h',
    'Fermée',
    '8h-24h',
    '8h5-12h',
  ].map((text) => [text, MONDAY, '09:00', 'unknown'] as const),
])('%j on June %d at %s: %s', (hours, day, time, status, next?: Date) => {
  const moment = at(day, time);
  expect(computeStatusAt(hours, moment)).toBe(status);
  if (status !== 'open') expect(nextWindowAt(hours, moment)?.at).toEqual(next);
});

test('the next opening is told by the day of today, and a window by its two times', () => {
  jest.useFakeTimers({ now: at(MONDAY, '19:00') });
  const texts = [at(MONDAY, '08:00'), at(TUESDAY, '14:30'), at(8, '10:00'), null].map((moment) =>
    formatNextWindow(moment),
  );
  jest.useRealTimers();
  expect(texts).toEqual(["aujourd'hui 08h", 'demain 14h30', 'lun. 10h', null]);
  expect(nextWindowAt(twoHalves, at(TUESDAY, '12:30'))).toMatchObject({ startMin: 840, endMin: 1020 });
  expect([formatWindow(480, 750), formatWindow(0, 1439)]).toEqual(['08h00–12h30', '00h00–23h59']);
});
