import { Platform } from 'react-native';

import { settings } from '../settings';

/**
 * The links that lead out of the app, with what members typed in them. Only digits and "+" are
 * dialled: a "*" or "#" could give a command to the phone's network, and with blanks in the number
 * an iPhone before iOS 17 does nothing.
 */
export const phoneLink = (phone: string): string => `tel:${phone.replace(/[^\d+]/g, '')}`;

export const mailLink = (email: string): string =>
  `mailto:${encodeURIComponent(email.trim()).replace('%40', '@')}`;

/** A text message without its receiver. The two phones join the text in their own ways. */
export const smsLink = (text: string): string =>
  `sms:${Platform.OS === 'ios' ? '&' : '?'}body=${encodeURIComponent(text)}`;

/** A number without its country is one of Madagascar. */
const international = (phone: string) =>
  phone.replace(/\D/g, '').replace(/^(00|0)/, (zeros) => (zeros === '0' ? '261' : ''));

/** Opens a chat with the number, in WhatsApp or on its site where the phone has none. */
export const whatsappLink = (phone: string, text?: string): string =>
  `https://wa.me/${international(phone)}${text ? `?text=${encodeURIComponent(text)}` : ''}`;

/**
 * Opens WhatsApp with a text for whomever the member chooses. A browser cannot tell whether it is
 * there: its site finds the app, or stands in for it.
 */
export const whatsappTextLink = (text: string): string =>
  `${Platform.OS === 'web' ? 'https://wa.me/' : 'whatsapp://send'}?text=${encodeURIComponent(text)}`;

/** Looks a place up in the maps of the web. */
export const mapsLink = (...place: (string | null | undefined)[]): string =>
  `${settings.mapsSearch}?api=1&query=${encodeURIComponent(place.filter(Boolean).join(', '))}`;
