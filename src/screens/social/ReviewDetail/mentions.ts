/** A name that is being typed after "@", blanks included. */
const TYPED = /^[\w.\-À-ÿ ]{0,50}$/;
const BRACKETS = /@\[([^\]]+)\]/g;
const SIMPLE = /@([\w.\-À-ÿ]+)/g;

const afterSign = (text: string) => text.slice(text.lastIndexOf('@') + 1);

export function typedName(text: string): string {
  const name = text.includes('@') ? afterSign(text) : '';
  return TYPED.test(name) ? name.trim() : '';
}

/** Replaces "@" and the `searched` name with a mention. What was typed after the search stays. */
export function insertMention(text: string, searched: string, name: string): string {
  const place = text.lastIndexOf('@');
  if (place < 0) return text;
  const typed = afterSign(text);
  const blanks = typed.length - typed.trimStart().length;
  const rest = typed.slice(blanks + searched.length);
  return `${text.slice(0, place)}@[${name}]${/^\s/.test(rest) ? '' : ' '}${rest}`;
}

interface Segment {
  text: string;
  isMention: boolean;
}

/** Splits a text at the matches of `pattern`. Names of one character are no mentions. */
function cut(text: string, pattern: RegExp, between: (text: string) => Segment[]): Segment[] {
  const segments: Segment[] = [];
  let end = 0;
  for (const { 0: match, 1: content = '', index } of text.matchAll(pattern)) {
    const name = content.trim();
    const isMention = name.length > 1;
    segments.push(...between(text.slice(end, index)), {
      text: isMention ? name : match,
      isMention,
    });
    end = index + match.length;
  }
  return [...segments, ...between(text.slice(end))];
}

const plain = (text: string): Segment[] => (text ? [{ text, isMention: false }] : []);

/** A stored text and the members whom it names: "@[Name of a member]", or "@name" typed by hand. */
export const segmentsOf = (text: string): Segment[] =>
  cut(text, BRACKETS, (rest) => cut(rest, SIMPLE, plain));

export const isEveryone = (name: string) => name.toLowerCase() === 'all';
