import { settings } from '../settings';

export const SUPPORT_WHATSAPP = settings.supportWhatsapp;
export const SUPPORT_EMAIL = settings.supportEmail;
