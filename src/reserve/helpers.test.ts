import { formatDistance, formatWindow } from './helpers';

test.each([
  [0.25, '250 m'],
  [0.9996, '1000 m'],
  [1, '1.0 km'],
  [2.345, '2.3 km'],
  [9.96, '10.0 km'],
  [10, '10 km'],
  [12.5, '13 km'],
  [Infinity, ''],
])('%d km is written "%s"', (km, text) => {
  expect(formatDistance(km)).toBe(text);
});

test('a window is told by its two times', () => {
  expect([formatWindow(480, 750), formatWindow(0, 1439)]).toEqual(['08h00–12h30', '00h00–23h59']);
});
