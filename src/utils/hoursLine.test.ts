import { hoursLine } from './hoursLine';

test.each([
  ['[{"day":"Lundi","hours":"8h-12h"},{"day":"Mardi","opening":"9h"}]', 'Lundi: 8h-12h, Mardi: 9h'],
  [{ lun: '8h-12h', mar: { open: '9h', close: '17h' } }, 'lun: 8h-12h, mar: 9h-17h'],
  ['Lun-Ven 8h-12h', null],
  ['8', null],
  ['[]', null],
  [null, null],
])('opening hours given as %j', (hours, line) => {
  expect(hoursLine(hours)).toBe(line);
});
