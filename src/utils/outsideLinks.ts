import { Platform } from 'react-native';

import { settings } from '../settings';

/**
 * The links that lead out of the app, with what members typed in them. A "*" or "#" in a number
 * could give a command to the phone's network: only what numbers are written with is kept.
 */
export const phoneLink = (phone: string): string => `tel:${phone.replace(/[^\d+\-\s()]/g, '')}`;

export const mailLink = (email: string): string =>
  `mailto:${encodeURIComponent(email.trim()).replace('%40', '@')}`;

/** A text message without its receiver. The two phones join the text in their own ways. */
export const smsLink = (text: string): string =>
  `sms:${Platform.OS === 'ios' ? '&' : '?'}body=${encodeURIComponent(text)}`;

/** Opens a chat with the number, in WhatsApp or on its site where the phone has none. */
export const whatsappLink = (phone: string): string => `https://wa.me/${phone.replace(/\D/g, '')}`;

/** Looks a place up in the maps of the web. */
export const mapsLink = (...place: (string | null | undefined)[]): string =>
  `${settings.mapsSearch}?api=1&query=${encodeURIComponent(place.filter(Boolean).join(', '))}`;
