import {
  DEFAULT_WEEK,
  buildScheduleString,
  buildTypedSchedule,
  normalizeTime,
  parseWeeklyHours,
  typedTime,
  unwrapHoursText,
  type DayHours,
  type WeekHours,
} from './openingHours';

const range = (text: string) => {
  const [start = '', end = ''] = text.split('-');
  return { start, end };
};
const open = (am: string | null, pm: string | null = null): DayHours => ({
  open: true,
  am: am === null ? null : range(am),
  pm: pm === null ? null : range(pm),
});
const closed: DayHours = { open: false, am: range('08:00-17:00'), pm: null };
const days = (count: number, day: DayHours): WeekHours => Array<DayHours>(count).fill(day);

const week8to17 = open('08:00-17:00');
const morning = open('08:00-12:00');
const half = open('08:30-12:00');

describe('a week and its text', () => {
  test.each<[string, WeekHours]>([
    [
      'Lun-Ven 8h-12h, Lun-Ven 14h-17h30, Sam 8h-12h',
      [...days(5, open('08:00-12:00', '14:00-17:30')), morning, closed],
    ],
    ['7j/7 8h-12h, 7j/7 14h-18h', days(7, open('08:00-12:00', '14:00-18:00'))],
    ['7j/7 8h-17h', DEFAULT_WEEK()],
    ['Lun-Sam 8h-17h', [...days(6, week8to17), closed]],
    ['Sam 14h-18h', [...days(5, closed), open(null, '14:00-18:00'), closed]],
    [
      'Lun-Mar 8h30-12h, Jeu-Ven 8h30-12h, Sam 14h-18h, Dim 9h-11h',
      [half, half, closed, half, half, open(null, '14:00-18:00'), open('09:00-11:00')],
    ],
    ['Lun 8h-12h, Dim 8h-12h', [morning, ...days(5, closed), morning]],
    [
      'Lun 8h-12h, Lun 14h-17h, Mar 8h-12h, Mar 14h-18h',
      [open('08:00-12:00', '14:00-17:00'), open('08:00-12:00', '14:00-18:00'), ...days(5, closed)],
    ],
    ['Dim 0h-12h05', [...days(6, closed), open('00:00-12:05')]],
    ['Fermé', days(7, closed)],
  ])('%s', (text, week) => {
    expect(buildScheduleString(week)).toEqual({ str: text });
    expect(parseWeeklyHours(text)).toEqual(week);
  });
});

describe('what members and older versions wrote', () => {
  test.each<[string, WeekHours]>([
    ['Lundi - Vendredi 8h30 - 12h', [...days(5, half), closed, closed]],
    ['tous les jours 8:00-18:00', days(7, open('08:00-18:00'))],
    ['8H-18H', days(7, open('08:00-18:00'))],
    ['Sam 12h-14h,', [...days(5, closed), open(null, '12:00-14:00'), closed]],
    ['Lun 14h-18h, Lun 8h-12h', [open('08:00-12:00', '14:00-18:00'), ...days(6, closed)]],
    ['Lun 8h-12h, 14h-18h', [open('08:00-12:00', '14:00-18:00'), ...days(6, closed)]],
    [
      'Lun 8h-12h 14h-18h Dim 8h-12h',
      [open('08:00-12:00', '14:00-18:00'), ...days(5, closed), morning],
    ],
    ['sam-lun 8h-12h', [morning, ...days(4, closed), morning, morning]],
    ['mar-mar 8h-12h', [closed, morning, ...days(5, closed)]],
    ['Lun 25h-99h', [open(null, '25:00-99:00'), ...days(6, closed)]],
    [' "Lun 8h-12h " ', [morning, ...days(6, closed)]],
    ['FERMES', days(7, closed)],
  ])('%s is read', (text, week) => {
    expect(parseWeeklyHours(text)).toEqual(week);
  });

  test.each([
    'Lun-Ven 8h-17h, Sam-Dim fermé',
    'Lun. 8h-12h',
    'Lun et Mar 8h-12h',
    'Lun-Mar-Mer 8h-12h',
    'Lun 8-12h',
    'Lun 8h–12h',
    'Lun 8h-10h, Lun 11h-12h, Lun 14h-15h',
    'Sur rendez-vous',
    'Fermée',
    '""',
    null,
  ])('%s is not', (text) => {
    expect(parseWeeklyHours(text)).toBeNull();
  });

  test.each([
    ['"Lun" ou "Mar"', '"Lun" ou "Mar"'],
    ['[{"day":"Lundi","hours":"8h-12h"}]', 'Lundi: 8h-12h'],
    ['[]', null],
  ])('%s is shown as %j', (stored, shown) => {
    expect(unwrapHoursText(stored)).toBe(shown);
  });
});

test.each<[string, DayHours]>([
  ['no range', open(null)],
  ['an end before the start', open('12:00-08:00')],
  ['an end at the start', open('12:00-12:00')],
  ['an unfinished time', open('08:3-12:00')],
  ['a time that does not exist', open(null, '25:00-99:00')],
  ['ranges that overlap', open('08:00-13:00', '12:00-17:00')],
])('a day with %s is named', (_, day) => {
  expect(
    buildScheduleString([week8to17, { ...day, open: false }, day, day, ...days(3, closed)]),
  ).toEqual({
    error: 'Mer',
  });
});

test('hours count as typed, without leaving their field', () => {
  expect(buildTypedSchedule(days(7, open('9-93:0')))).toEqual({ str: '7j/7 9h-9h30' });
});

test('an afternoon may start when the morning ends', () => {
  expect(buildScheduleString(days(7, open('08:00-12:00', '12:00-17:00')))).toEqual({
    str: '7j/7 8h-12h, 7j/7 12h-17h',
  });
});

test.each([
  ['', '', ''],
  ['9', '9', '09:00'],
  ['12', '12', '12:00'],
  ['24', '24', '24'],
  ['083', '08:3', '08:30'],
  ['235', '23:5', '23:50'],
  ['930', '9:30', '09:30'],
  ['245', '2:45', '02:45'],
  ['0830', '08:30', '08:30'],
  ['1:', '01', '01:00'],
  ['1:30', '1:30', '01:30'],
  [':30', ':30', ':30'],
  ['12345', '12:34', '12:34'],
  ['2599', '25:99', '25:99'],
])('typing "%s" shows "%s", then "%s"', (typed, shown, left) => {
  expect(typedTime(typed)).toBe(shown);
  expect(normalizeTime(shown)).toBe(left);
  expect(normalizeTime(typed)).toBe(left);
});
