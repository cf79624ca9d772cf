import { isDepotOpen } from './isDepotOpen';

test.each([
  ['Lun-Ven 8h-17h', '16:59', true],
  ['Lun-Ven 8h-17h', '17:00', false],
  ['Lun-Ven 8h30-17h, Sam 8h-12h', '10:00', false],
  ['Lun-Ven 8h-12h, 14h-17h', '15:00', false],
  ['Sur RDV', '10:00', false],
  [null, '10:00', false],
])('"%s" at %s: %s', (hours, time, isOpen) => {
  const now = Date.parse(`2025-03-02T${time}+03:00`);
  expect(isDepotOpen({ id: 1, name: '', hours, opening_hours: '0h-24h' }, now)).toBe(isOpen);
  expect(isDepotOpen({ id: 1, name: '', hours, is_open: 0 }, now)).toBe(false);
  expect(isDepotOpen({ id: 1, name: '', hours, is_open: 1 }, now)).toBe(true);
});
