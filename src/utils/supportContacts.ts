import { settings } from '../settings';

/** The link that opens a WhatsApp chat with the association's support. */
export const SUPPORT_WHATSAPP = settings.supportWhatsapp;
export const SUPPORT_EMAIL = settings.supportEmail;
