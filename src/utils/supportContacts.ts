/*
 * Passes on the support contacts from the build settings.
 */
import { buildSettings } from '../buildSettings';

export const SUPPORT_WHATSAPP = buildSettings.supportWhatsapp;
export const SUPPORT_EMAIL = buildSettings.supportEmail;
