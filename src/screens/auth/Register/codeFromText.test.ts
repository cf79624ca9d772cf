import { codeFromText } from './codeFromText';

const sure = (code: string) => ({ code, isSure: true });
const unsure = (code: string) => ({ code, isSure: false });

test.each([
  ['Tezi Varandel : 482913', sure('482913')],
  ['votre inscription TEZI\nvarandel\n\n482913.', sure('482913')],
  ['tezivarandel482913 valable 15 min', sure('482913')],
  ['Votre code 111111, Tezi Varandel 222222', sure('222222')],
  [`Tezi Varandel${'.'.repeat(80)}482913`, sure('482913')],
  [`Tezi Varandel${'.'.repeat(81)}482913`, null],
  ['Code: 482913', unsure('482913')],
  ['Ton OTP est le 482913, à bientôt', unsure('482913')],
  [`code${' '.repeat(40)}482913`, unsure('482913')],
  [`code${' '.repeat(41)}482913`, null],
  ['codes: 482913', null],
  ['Tezi Varandel : code 4829137', null],
  ['code 15 482913', null],
  ['  482913\n', unsure('482913')],
  ['482 913', null],
  ['4829137', null],
  [`${' '.repeat(600)}code 482913`, unsure('482913')],
  [`code 482913${'.'.repeat(589)}`, unsure('482913')],
  [`code 482913${'.'.repeat(590)}`, null],
  ['', null],
])('%j', (text, found) => {
  expect(codeFromText(text)).toEqual(found);
});
