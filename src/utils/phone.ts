/*
 * Judges a phone number by its count of digits and words the French message for a number that
 * fails.
 */
import { buildSettings } from '../buildSettings';

export const PHONE_EXAMPLE = buildSettings.phoneExample;
export const PHONE_EXAMPLE_INTL = buildSettings.phoneExampleIntl;

export function isValidPhone(phone: unknown): phone is string {
  if (typeof phone !== 'string') return false;
  // Spaces, dots and "+" don't count: "+261 34 12 345 67" has 12 digits.
  const digits = phone.replace(/\D/g, '').length;
  return digits >= 9 && digits <= 13;
}

export function phoneValidationError(phone?: string | null): string | null {
  if (!phone?.trim()) return 'Numéro de téléphone requis';
  if (isValidPhone(phone)) return null;
  return `Numéro invalide (format attendu : ${PHONE_EXAMPLE} ou ${PHONE_EXAMPLE_INTL})`;
}
