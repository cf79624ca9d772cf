export interface Line {
  text: string;
  isBold?: boolean;
}

const WIDTH = 595;
const HEIGHT = 842;
const MARGIN = 60;
const LINE = 15;
const LINES_A_PAGE = 48;
const MOST_LETTERS = 90;

/** Characters whose code in the fonts' encoding (Windows-1252) is not the one of Unicode. */
const SIGNS: Record<string, string> = {
  '…': '\x85',
  '’': '\x92',
  '–': '\x96',
  '—': '\x97',
  œ: '\x9c',
  Œ: '\x8c',
};

function written(text: string): string {
  const cut = text.length > MOST_LETTERS ? `${text.slice(0, MOST_LETTERS - 1)}…` : text;
  return cut
    .replace(/[^\x20-\x7e\xa0-\xff]/g, (sign) => SIGNS[sign] ?? '?')
    .replace(/[\\()]/g, '\\$&');
}

function contentOf(lines: Line[]): string {
  const shown = lines.map(
    ({ text, isBold }) => `/${isBold ? 'Bold' : 'Plain'} 10 Tf (${written(text)}) '`,
  );
  const drawing = ['BT', `${LINE} TL`, `${MARGIN} ${HEIGHT - MARGIN} Td`, ...shown, 'ET'].join(
    '\n',
  );
  return `<< /Length ${drawing.length} >>\nstream\n${drawing}\nendstream`;
}

const font = (name: string) =>
  `<< /Type /Font /Subtype /Type1 /BaseFont /${name} /Encoding /WinAnsiEncoding >>`;

/** Plain lines as a PDF, in fonts that every viewer has. */
export function textPdf(lines: Line[]): ArrayBuffer {
  const pages = Array.from({ length: Math.ceil(lines.length / LINES_A_PAGE) }, (_, page) =>
    lines.slice(page * LINES_A_PAGE, (page + 1) * LINES_A_PAGE),
  );
  // After the four objects at the start, each page has two.
  const pageNumber = (page: number) => 5 + 2 * page;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${pages.length} /Kids [${pages.map((_, page) => `${pageNumber(page)} 0 R`).join(' ')}] >>`,
    font('Helvetica'),
    font('Helvetica-Bold'),
    ...pages.flatMap((content, page) => [
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 ${WIDTH} ${HEIGHT}] ` +
        `/Resources << /Font << /Plain 3 0 R /Bold 4 0 R >> >> /Contents ${pageNumber(page) + 1} 0 R >>`,
      contentOf(content),
    ]),
  ];

  let file = '%PDF-1.4\n';
  const places = objects.map((object, index) => {
    const place = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const table = file.length;
  file += `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}`;
  file += `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${table}\n%%EOF\n`;
  // Latin-1 has one byte a character, so the positions in the table are right.
  return new Uint8Array(Buffer.from(file, 'latin1')).buffer;
}
