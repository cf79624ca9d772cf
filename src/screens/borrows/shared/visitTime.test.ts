import { atTyped, dayText, onDay, proposedVisit, visitAtOpening } from './visitTime';

const local = (text: string) => new Date(`2026-${text}:00`);
const written = (date: Date) =>
  `${String(date.getMonth() + 1).padStart(2, '0')}-${String(date.getDate()).padStart(2, '0')}T${date.toTimeString().slice(0, 5)}`;

test.each([
  ['01-30T10:00', '01-30T10:00'],
  ['01-30T10:01', '01-30T10:30'],
  ['01-30T10:30', '01-30T10:30'],
  ['01-30T10:31', '01-30T11:00'],
  ['01-30T23:45', '01-31T00:00'],
])('at %s, %s is proposed, still as today', (now, proposed) => {
  const visit = proposedVisit(local(now));
  expect(written(visit.at)).toBe(proposed);
  expect(visit).toMatchObject({ offset: 0, time: proposed.slice(6) });
});

test('a day is counted from today, and keeps the time', () => {
  const today = local('01-30T10:10');
  const visit = onDay(proposedVisit(today), 3, today);
  expect(written(visit.at)).toBe('02-02T10:30');
  expect(dayText(visit.at)).toBe('Lun. 2/02');
  expect(written(onDay(visit, 1, today).at)).toBe('01-31T10:30');
});

test.each([
  ['9', '9', '10:00'],
  ['930', '93:0', '10:00'],
  ['0930', '09:30', '09:30'],
  ['2460', '24:60', '10:00'],
  ['', '', '10:00'],
])('typed %j: the field shows %j and %s counts', (text, shown, counts) => {
  const visit = atTyped(proposedVisit(local('01-30T10:00')), text);
  expect(visit.time).toBe(shown);
  expect(written(visit.at)).toBe(`01-30T${counts}`);
});

test('opened again another day: a choice moves on with the days, a mere proposal is made anew', () => {
  const proposed = proposedVisit(local('03-28T10:00'));
  const chosen = onDay(proposed, 1, local('03-28T10:00'));
  const later = local('03-30T15:10');
  expect(written(visitAtOpening(chosen, later).at)).toBe('03-31T10:00');
  expect(written(visitAtOpening(proposed, later).at)).toBe('03-30T15:30');
});
