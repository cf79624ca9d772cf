import type { QrPayload } from '../../../api/handovers';

type Fields = Partial<QrPayload> & { qrData?: unknown; qr?: unknown };

const isCode = (value: unknown): value is QrPayload =>
  typeof value === 'object' && !!(value as Fields | null)?.token;

/** In the messages that the app shares, the code follows "Code…:" or "Token…:" and ends its line. */
const IN_MESSAGE = /(?:code|token)[^:\n]*:[\s>]+([^\s>]+)\s*$/im;

/** Takes the code itself, JSON with the code and what belongs to it, or a pasted message that brought the code. */
export function codeIn(text: string): QrPayload {
  try {
    const record: unknown = JSON.parse(text);
    return isCode(record) ? record : { token: text };
  } catch {
    return { token: IN_MESSAGE.exec(text)?.[1] ?? text };
  }
}

const receiverOf = ({ receiverContact, receiverName, receiverUserUuid }: Fields) => ({
  receiverContact: receiverContact ?? null,
  receiverName: receiverName ?? null,
  receiverUserUuid: receiverUserUuid ?? null,
});

function codeOf(answer: Fields): QrPayload | null {
  if (isCode(answer)) return answer;
  if (isCode(answer.qrData)) return { ...receiverOf(answer), ...answer.qrData };
  if (isCode(answer.qr)) return { ...answer.qr, ...receiverOf(answer) };
  return null;
}

/**
 * Finds the code in an answer of the service or in a page's parameters, which wrap it in several ways;
 * null without one. Texts that come with the code win over the caller's.
 */
export function normalizeQrData(
  raw: unknown,
  instruction?: string,
  bookTitle?: string,
): QrPayload | null {
  if (!raw) return null;
  const outer: Fields = typeof raw === 'string' ? {} : raw;
  const code = typeof raw === 'string' ? codeIn(raw) : codeOf(outer);
  return (
    code && {
      ...code,
      instruction: outer.instruction || code.instruction || instruction,
      bookTitle: outer.bookTitle || code.bookTitle || bookTitle,
    }
  );
}
