import { Platform } from 'react-native';

import { buildSettings } from '../buildSettings';

/** Some members give two numbers, as in "034 12 345 67 / 033 98 765 43". The first one counts. */
const firstNumber = (phone: string) => /\+?[\s(]*(\d[\s().-]*){8,}/.exec(phone)?.[0] ?? phone;

/**
 * Keeps digits and "+" only. "*" and "#" could send commands to the phone network, and iPhones before iOS 17
 * refuse spaces.
 */
export const phoneLink = (phone: string): string =>
  `tel:${firstNumber(phone).replace(/[^\d+]/g, '')}`;

export const mailLink = (email: string): string =>
  `mailto:${encodeURIComponent(email.trim()).replace('%40', '@')}`;

/** Opens a text message without a recipient. iPhones expect "&" here, Android "?". */
export const smsLink = (text: string): string =>
  `sms:${Platform.OS === 'ios' ? '&' : '?'}body=${encodeURIComponent(text)}`;

/** Numbers without a country code are from Madagascar. */
const international = (phone: string) =>
  firstNumber(phone)
    .replace(/\D/g, '')
    .replace(/^(00|0)/, (zeros) => (zeros === '0' ? '261' : ''));

export const whatsappLink = (phone: string, text?: string): string =>
  `https://wa.me/${international(phone)}${text ? `?text=${encodeURIComponent(text)}` : ''}`;

/**
 * Lets the member choose the recipient in WhatsApp. Browsers cannot open the app directly, so they go through
 * its site.
 */
export const whatsappTextLink = (text: string): string =>
  `${Platform.OS === 'web' ? 'https://wa.me/' : 'whatsapp://send'}?text=${encodeURIComponent(text)}`;

export const mapsLink = (...place: (string | null | undefined)[]): string =>
  `${buildSettings.mapsSearch}?api=1&query=${encodeURIComponent(place.filter(Boolean).join(', '))}`;
