import { mapsLink, phoneLink } from './outsideLinks';

test.each([
  ['+261 34 (0)0-00', 'tel:+261 34 (0)0-00'],
  ['*#06#', 'tel:06'],
  ['034%23?x=1', 'tel:034231'],
])('%s is dialled as %s', (phone, link) => {
  expect(phoneLink(phone)).toBe(link);
});

test('a place keeps its accents and signs in the maps link', () => {
  expect(mapsLink('Café & Co', null, 'Isoraka')).toMatch(
    /\?api=1&query=Caf%C3%A9%20%26%20Co%2C%20Isoraka$/,
  );
});
