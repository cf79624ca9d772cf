import { settings } from '../settings';

/** A WhatsApp link. */
export const SUPPORT_WHATSAPP = settings.supportWhatsapp;
export const SUPPORT_EMAIL = settings.supportEmail;
