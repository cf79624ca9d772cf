export const CODE_LENGTH = 6;

/** Six cells, each empty or one digit. */
export type CodeCells = readonly string[];

const digitsOf = (text: string) => text.replace(/[^0-9]/g, '');

/** The cells filled from the first. */
export function cellsOf(text: string): CodeCells {
  const digits = digitsOf(text);
  return Array.from({ length: CODE_LENGTH }, (_, index) => digits[index] ?? '');
}

/** What was added to a field, when that is `length` digits beside those that it held. */
function addedTo(former: string, digits: string, length: number): string | undefined {
  if (!former || digits.length !== former.length + length) return undefined;
  if (digits.startsWith(former)) return digits.slice(former.length);
  return digits.endsWith(former) ? digits.slice(0, length) : undefined;
}

/** What the field for the whole code makes of its text. A pasted code takes the former one's place. */
export function typeWhole(cells: CodeCells, text: string): CodeCells {
  const digits = digitsOf(text);
  return cellsOf(addedTo(cells.join(''), digits, CODE_LENGTH) ?? digits);
}

/** What a cell makes of its text, and the cell that takes the focus. */
export function typeInCell(
  cells: CodeCells,
  index: number,
  text: string,
  { stepsBack = false } = {},
): { cells: CodeCells; focus: number } {
  const former = cells[index] ?? '';
  const typed = digitsOf(text);
  // One more digit in a filled cell belongs to the next one, if that is free, or else replaces.
  const another = addedTo(former, typed, 1);
  const start = another && cells[index + 1] === '' ? index + 1 : index;
  const digits = another ?? addedTo(former, typed, CODE_LENGTH) ?? typed;
  if (!digits) {
    return {
      cells: cells.map((digit, i) => (i === index ? '' : digit)),
      focus: stepsBack ? Math.max(0, index - 1) : index,
    };
  }
  return {
    cells: cells.map((digit, i) => digits[i - start] ?? digit),
    focus: Math.min(CODE_LENGTH - 1, start + digits.length),
  };
}
