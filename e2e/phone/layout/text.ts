// How much room texts take, in the app's own fonts.
import { existsSync, readFileSync } from 'node:fs';

import type { Font } from 'harfbuzzjs';

import type { View } from '../native/views';

export interface TextStyle {
  fontFamily?: string;
  fontSize?: number;
  lineHeight?: number;
  letterSpacing?: number;
  numberOfLines?: number;
  allowFontScaling?: boolean;
  maxFontSizeMultiplier?: number;
}

/** Measured in place of the phone's own font, which is about as wide. */
const USUAL = 'Inter_400Regular';

/** Gives a function that measures words, for a font size of 1. */
async function readFonts() {
  const { Blob, Buffer, Face, Font, shape } = await import('harfbuzzjs');
  const fonts = new Map<string, Font>();
  const widths = new Map<string, number>();
  const fontOf = (family: string): Font => {
    const file = `assets/fonts/${family}.ttf`;
    if (!existsSync(file)) return fontOf(USUAL);
    const font = fonts.get(family) ?? new Font(new Face(new Blob(readFileSync(file))));
    fonts.set(family, font);
    return font;
  };
  return (word: string, family: string): number => {
    const key = `${family} ${word}`;
    let width = widths.get(key);
    if (width === undefined) {
      const font = fontOf(family);
      const letters = new Buffer();
      letters.addText(word);
      letters.guessSegmentProperties();
      shape(font, letters);
      const advances = letters.getGlyphPositions().map(({ xAdvance }) => xAdvance);
      width = advances.reduce((sum, advance) => sum + advance, 0) / font.face.upem;
      widths.set(key, width);
    }
    return width;
  };
}
let widthOf: Awaited<ReturnType<typeof readFonts>>;
export const loadFonts = async () => {
  widthOf = await readFonts();
};

const scaleOf = ({ allowFontScaling, maxFontSizeMultiplier }: TextStyle, fontScale: number) =>
  allowFontScaling === false ? 1 : Math.min(fontScale, maxFontSizeMultiplier || Infinity);

interface Run {
  text: string;
  style: TextStyle;
}

const runsOf = (view: View, style: TextStyle): Run[] =>
  view.kind === 'RCTRawText'
    ? [{ text: view.props.text ?? '', style }]
    : view.children.flatMap((child) => runsOf(child, { ...style, ...child.props }));

interface Word {
  startsLine: boolean;
  width: number;
  /** With the space behind it. */
  whole: number;
}

function wordsOf({ text, style }: Run, fontScale: number): Word[] {
  const { fontFamily = USUAL, fontSize = 14, letterSpacing = 0 } = style;
  const size = fontSize * scaleOf(style, fontScale);
  const measure = (word: string) => widthOf(word, fontFamily) * size + word.length * letterSpacing;
  return text.split(/(?<=[\s-])|(?=\n)/).map((word) => ({
    startsLine: word.startsWith('\n'),
    width: measure(word.trim()),
    whole: measure(word.replace('\n', '')),
  }));
}

/** Gives a function that says how large the text is when it has `room` for its width. */
export function measureText(view: View, fontScale: number, plain?: string) {
  const style = view.props as TextStyle;
  const runs = plain === undefined ? runsOf(view, style) : [{ text: plain, style }];
  const words = runs.flatMap((run) => wordsOf(run, fontScale));
  const scale = scaleOf(style, fontScale);
  const size = Math.max(...runs.map((run) => run.style.fontSize ?? 14), 0);
  const lineHeight = (style.lineHeight ?? size * 1.3) * scale;

  return (room: number) => {
    let lines = 1;
    let used = 0;
    let widest = 0;
    for (const { startsLine, width, whole } of words) {
      if (startsLine || (used > 0 && used + width > room + 0.5)) {
        lines += 1;
        used = 0;
      }
      widest = Math.max(widest, used + width);
      used += whole;
    }
    return {
      // As on Android, a text that wraps takes all the width that it is offered.
      width: Math.ceil((lines > 1 && room < Infinity ? room : Math.min(widest, room)) * 2) / 2,
      height: Math.min(lines, style.numberOfLines || Infinity) * lineHeight,
    };
  };
}
