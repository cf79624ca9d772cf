import { fr, type TranslationTable } from './fr';

/** One table a language. Few members read Malagasy or English, so those two are fetched when asked for. */
export const TRANSLATIONS = {
  fr: async (): Promise<TranslationTable> => fr,
  mg: async () => (await import('./mg')).mg,
  en: async () => (await import('./en')).en,
};
