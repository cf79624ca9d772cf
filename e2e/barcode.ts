import { cameraFile, holdBefore } from './cameraPicture';

const DIGITS =
  '0001101 0011001 0010011 0111101 0100011 0110001 0101111 0111011 0110111 0001011'.split(' ');
/** The first digit has no bars of its own. It decides which of the next six are mirrored. */
const MIRRORED = '000000 001011 001101 001110 010011 011001 011100 010101 010110 011010'.split(' ');

const inverted = (bars: string) => bars.replace(/./g, (bar) => (bar === '0' ? '1' : '0'));
const mirrored = (bars: string) => inverted([...bars].reverse().join(''));

/** The barcode of a 13-digit ISBN, as a picture for the fake camera. */
export async function barcodePicture(isbn: string): Promise<string> {
  const [first, ...rest] = [...isbn].map(Number);
  const bars = rest.map((digit) => DIGITS[digit]!);
  const left = bars
    .slice(0, 6)
    .map((bar, i) => (MIRRORED[first!]![i] === '1' ? mirrored(bar) : bar));
  const right = bars.slice(6).map(inverted);
  const code = ['101', ...left, '01010', ...right, '101'].join('');

  const drawn = [...code].map((bar, i) =>
    bar === '1' ? `<rect x="${130 + i * 4}" y="140" width="4" height="200"/>` : '',
  );
  const page = `<svg width="640" height="480"><rect width="640" height="480" fill="#eee"/>${drawn.join('')}</svg>`;
  const camera = cameraFile(isbn);
  await holdBefore(camera, Buffer.from(page));
  return camera;
}
