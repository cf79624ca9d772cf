import { codeIn, normalizeQrData } from './normalizeQrData';

const said = { instruction: 'Montrez.', bookTitle: 'Candide' };
const contact = { phone: '034' };
const nobody = { receiverContact: null, receiverName: null, receiverUserUuid: null };

test.each<[raw: unknown, code: object | null]>([
  [undefined, null],
  ['', null],
  [{}, null],
  [{ token: '', qr: { token: '' } }, null],
  [7, null],
  ['AB12', { token: 'AB12', ...said }],
  ['1234', { token: '1234', ...said }],
  ['{"code":1}', { token: '{"code":1}', ...said }],
  ['{"token":"t","expiresAt":"e"}', { token: 't', expiresAt: 'e', ...said }],
  [
    { token: 't', instruction: '', bookTitle: 'Bel-Ami', itemCount: 2 },
    { token: 't', instruction: 'Montrez.', bookTitle: 'Bel-Ami', itemCount: 2 },
  ],
  [
    { bookTitle: 'Bel-Ami', receiverName: 'Lova', qrData: { token: 't', bookTitle: 'Contes' } },
    { ...nobody, token: 't', receiverName: 'Lova', ...said, bookTitle: 'Bel-Ami' },
  ],
  [
    { receiverContact: contact, qr: { token: 't', expiresAt: 'e', receiverName: 'Lova' } },
    { ...nobody, token: 't', expiresAt: 'e', receiverContact: contact, ...said },
  ],
])('%j', (raw, code) => {
  expect(normalizeQrData(raw, said.instruction, said.bookTitle)).toEqual(code);
});

test.each([
  'Tezi Varandel — Code de confirmation :\n\nA-b_9\n\nSaisissez ce code dans l’application.',
  'Tezi Varandel — Token de transfert : A-b_9',
  'Tezi Varandel — Transfert en lot (3 livre(s))\n\nToken de remise : A-b_9 \n\nScannez ce token.',
  'A-b_9',
  // Copied together with the message before it, or out of an answer by e-mail.
  '[14:25] Miora: Salut\n[14:26] Miora: Tezi Varandel — Code de transfert colis :\n\nA-b_9\n\nSaisissez ce code.',
  '> Voici le code : merci !\n> Code de transfert :\n>\n> A-b_9\n>',
])('the code is found in %j', (text) => {
  expect(codeIn(text).token).toBe('A-b_9');
});
