import { createTranslate } from '../../../i18n/createTranslate';
import { fr } from '../../../i18n/fr';
import { borrowError } from './useBorrowRequest';

const t = createTranslate(fr);
const PAUSED = fr['borrows.err_paused'];

test.each([
  [{ code: 'BORROWS_PAUSED' }, PAUSED],
  [{ code: 'BORROWS_PAUSED', message: ` ${PAUSED} ` }, PAUSED],
  [
    { code: 'BORROWS_PAUSED', message: ' Inventaire ' },
    "Les nouveaux emprunts sont temporairement suspendus par l'administration. Raison : Inventaire.",
  ],
  [{ code: 'COPY_BOOK_MISMATCH', message: 'x' }, fr['borrows.err_copy_not_found']],
  [{ code: 'TOO_EARLY', message: 'x' }, null],
  [{}, null],
])('%j', (refusal, text) => {
  expect(borrowError(refusal, t)).toBe(text);
});
