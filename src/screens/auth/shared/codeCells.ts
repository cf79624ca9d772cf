export const CODE_LENGTH = 6;

export type CodeCells = readonly string[];

const digitsOf = (text: string) => text.replace(/[^0-9]/g, '');

export function cellsOf(text: string): CodeCells {
  const digits = digitsOf(text);
  return Array.from({ length: CODE_LENGTH }, (_, index) => digits[index] ?? '');
}

/** The digits typed before or after the former ones, if there are exactly `length`. */
function addedTo(former: string, digits: string, length: number): string | undefined {
  if (!former || digits.length !== former.length + length) return undefined;
  if (digits.startsWith(former)) return digits.slice(former.length);
  return digits.endsWith(former) ? digits.slice(0, length) : undefined;
}

/** For the field that holds the whole code. A code pasted into it replaces the former one. */
export function typeWhole(cells: CodeCells, text: string): CodeCells {
  const digits = digitsOf(text);
  return cellsOf(addedTo(cells.join(''), digits, CODE_LENGTH) ?? digits);
}

/** For the field of one cell. `focus` is the cell to go to next. */
export function typeInCell(
  cells: CodeCells,
  index: number,
  text: string,
  { stepsBack = false } = {},
): { cells: CodeCells; focus: number } {
  const former = cells[index] ?? '';
  const typed = digitsOf(text);
  // A second digit in a cell goes to the next cell if that is empty, and replaces the first digit otherwise.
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
