import { mailLink, mapsLink, phoneLink, smsLink, whatsappLink } from './outsideLinks';

test.each([
  ['+261 34 (0)0-00', 'tel:+261340000'],
  ['*#06#', 'tel:06'],
  ['034 00 000\u00a002', 'tel:0340000002'],
  ['Tél. 034 12 345 67 / 033 98 765 43', 'tel:0341234567'],
  ['+261341234567 +261339876543', 'tel:+261341234567'],
  ['034/12/345/67', 'tel:0341234567'],
  ['+(261) 34 12 345 67', 'tel:+261341234567'],
  ['N° 1 : 034 12 345 67', 'tel:0341234567'],
])('%s is dialled as %s', (phone, link) => {
  expect(phoneLink(phone)).toBe(link);
});

test('a place keeps its accents and signs in the maps link', () => {
  expect(mapsLink('Café & Co', null, 'Isoraka')).toMatch(
    /\?api=1&query=Caf%C3%A9%20%26%20Co%2C%20Isoraka$/,
  );
});

test('typed addresses lead nowhere else', () => {
  expect(mailLink(' equipe@tezi.mg?bcc=x@y.mg ')).toBe('mailto:equipe@tezi.mg%3Fbcc%3Dx%40y.mg');
  expect(smsLink('a&b : 1')).toMatch(/^sms:[?&]body=a%26b%20%3A%201$/);
});

test.each(['+261 34 00 000-00', '034 00 000 00 / 033 98 765 43', '00261 34 00 000 00'])(
  'a chat with %s opens with its country',
  (phone) => {
    expect(whatsappLink(phone, 'Où ?')).toMatch(/\/261340000000\?text=O%C3%B9%20%3F$/);
  },
);
