import { fr, type TranslationTable } from './fr';

/** Few members read Malagasy or English, so those two are loaded only when chosen. */
export const TRANSLATIONS = {
  fr: async (): Promise<TranslationTable> => fr,
  mg: async () => (await import('./mg')).mg,
  en: async () => (await import('./en')).en,
};
