import type { QrPayload } from '../../../api/qr';

type Fields = Partial<QrPayload> & { qrData?: unknown; qr?: unknown };

const isCode = (value: unknown): value is QrPayload =>
  typeof value === 'object' && !!(value as Fields | null)?.token;

/** The code in a text that was scanned or handed over: some hold a whole record. */
export function codeIn(text: string): QrPayload {
  try {
    const record: unknown = JSON.parse(text);
    if (isCode(record)) return record;
  } catch {
    // A plain code.
  }
  return { token: text };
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
 * The code in what the service or the screen before gave, in each form that they give it; null when
 * there is none to show. Their own texts come before the caller's.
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
