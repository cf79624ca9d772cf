import type { TranslationTable } from './fr';
import { admin } from './mg/admin';
import { borrows } from './mg/borrows';
import { catalogue } from './mg/catalogue';
import { common } from './mg/common';
import { suivi } from './mg/suivi';

export const mg: TranslationTable = { ...common, ...catalogue, ...borrows, ...admin, ...suivi };
