/*
 * Fixes the accepted length, 9 to 13 digits, and the French messages, and checks with the same
 * values that both functions agree.
 */
import { isValidPhone, phoneValidationError } from './phone';

const FORMAT = 'Numéro invalide (format attendu : 034 12 345 67 ou +261 34 12 345 67)';

it.each([
  ['034 12 345 67', null],
  ['+261.34-12-345-67', null],
  ['123456789', null],
  ['12345678', FORMAT],
  ['1234567890123', null],
  ['12345678901234', FORMAT],
  ['abc', FORMAT],
  ['   ', 'Numéro de téléphone requis'],
  [undefined, 'Numéro de téléphone requis'],
])('%j', (phone, error) => {
  expect(phoneValidationError(phone)).toBe(error);
  expect(isValidPhone(phone)).toBe(error === null);
});

// 341234567 has enough digits for a text; its type alone rules it out.
it('takes no number for a text', () => {
  expect(isValidPhone(341234567)).toBe(false);
});
