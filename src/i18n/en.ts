import { admin } from './en/admin';
import { borrows } from './en/borrows';
import { catalogue } from './en/catalogue';
import { common } from './en/common';
import { suivi } from './en/suivi';
import type { TranslationTable } from './fr';

export const en: TranslationTable = { ...common, ...catalogue, ...borrows, ...admin, ...suivi };
