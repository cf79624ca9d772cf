import { admin } from './fr/admin';
import { borrows } from './fr/borrows';
import { catalogue } from './fr/catalogue';
import { common } from './fr/common';
import { suivi } from './fr/suivi';

/** Always loaded, as the default language and the fallback of the others. */
export const fr = { ...common, ...catalogue, ...borrows, ...admin, ...suivi };

export type TranslationKey = keyof typeof fr;
export type TranslationTable = Record<TranslationKey, string>;
