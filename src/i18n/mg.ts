import { admin } from './mg/admin';
import { borrows } from './mg/borrows';
import { catalogue } from './mg/catalogue';
import { common } from './mg/common';
import { suivi } from './mg/suivi';
import type { TranslationTable } from './fr';

export const mg: TranslationTable = { ...common, ...catalogue, ...borrows, ...admin, ...suivi };
