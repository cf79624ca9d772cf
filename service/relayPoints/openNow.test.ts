import { isOpenAt } from './openNow';

// These times are UTC: in Antananarivo it is three hours later.
test.each([
  ['Lun-Sam 8h-18h', '2026-03-02T05:00Z', true],
  ['Lun-Sam 8h-18h', '2026-03-02T04:59Z', false],
  ['Lun-Sam 8h-18h', '2026-03-02T15:00Z', false],
  ['Lun-Sam 8h-18h', '2026-03-01T09:00Z', false],
  ['Lun 7h-12h', '2026-03-02T21:30Z', false],
  ['Lun-Ven 8h-12h, Lun-Ven 14h-17h', '2026-03-02T11:30Z', true],
  ['Fermé', '2026-03-02T09:00Z', false],
  ['Sur RDV', '2026-03-02T09:00Z', null],
  [null, '2026-03-02T09:00Z', null],
])('%s, at %s: open is %s', (hours, moment, isOpen) => {
  expect(isOpenAt(hours, Date.parse(moment))).toBe(isOpen);
});
