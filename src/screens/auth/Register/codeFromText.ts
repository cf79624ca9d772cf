const LONGEST_SMS = 600;

// At most so many characters without a digit between the name and the code.
const SURE = [
  /tezi\s*varandel[^0-9]{0,80}([0-9]{6})(?![0-9])/i,
  /\b(?:code|otp)\b[^0-9]{0,40}([0-9]{6})(?![0-9])/i,
];
const DIGITS_ALONE = /^([0-9]{6})$/;

interface FoundCode {
  code: string;
  /** Six digits without a word beside them may be anything: the member confirms them. */
  isSure: boolean;
}

/** The code that a copied text message carries. */
export function codeFromText(copied: string): FoundCode | null {
  const text = copied.trim();
  if (text.length > LONGEST_SMS) return null;
  for (const pattern of [...SURE, DIGITS_ALONE]) {
    const code = pattern.exec(text)?.[1];
    if (code) return { code, isSure: pattern !== DIGITS_ALONE };
  }
  return null;
}
