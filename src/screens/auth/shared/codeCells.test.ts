import { type CodeCells, typeInCell, typeWhole } from './codeCells';

/** "12____" stands for two filled cells and four empty ones. */
const read = (drawn: string): CodeCells => [...drawn].map((digit) => digit.replace('_', ''));
const draw = (cells: CodeCells) => cells.map((digit) => digit || '_').join('');

test.each([
  ['a digit', '______', 0, '4', '4_____', 1],
  ['a digit in the last cell', '12345_', 5, '6', '123456', 5],
  ['anything but a digit', '12____', 2, 'a', '12____', 2],
  ['a pasted code', '______', 0, ' 48 29-13', '482913', 5],
  ['a code pasted over another', '111111', 0, '1482913', '482913', 5],
  ['a code pasted before another', '211111', 0, '4829132', '482913', 5],
  ['more digits than cells are left', '1234__', 4, '789', '123478', 5],
  ['fewer digits', '______', 1, '789', '_789__', 4],
  ['a digit behind one, the next cell free', '12____', 1, '23', '123___', 3],
  ['a digit behind one, the next cell taken', '123456', 1, '27', '173456', 2],
  ['a digit before one, in the last cell', '123456', 5, '76', '123457', 5],
])('%s typed in a cell', (_, before, index, text, after, focus) => {
  const result = typeInCell(read(before), index, text);
  expect([draw(result.cells), result.focus]).toEqual([after, focus]);
});

test.each([
  [3, true, 2],
  [0, true, 0],
  [3, false, 3],
])('emptying cell %i, stepping back: %s', (index, stepsBack, focus) => {
  const result = typeInCell(read('1234__'), index, '', { stepsBack });
  expect([result.cells[index], result.focus]).toEqual(['', focus]);
});

test.each([
  ['______', '482913', '482913'],
  ['12____', '123', '123___'],
  ['1_3___', '', '______'],
  ['123456', '1234567', '123456'],
  ['111111', '111111482913', '482913'],
  ['______', 'Votre code : 482913. Valable 15 minutes.', '482913'],
])('%s with %j in the field for the whole code', (before, text, after) => {
  expect(draw(typeWhole(read(before), text))).toBe(after);
});
