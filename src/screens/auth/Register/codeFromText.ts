const LONGEST_SMS = 600;

// The code stands close behind the sender's name or the word "code", with no other digit between.
const CODE_BESIDE_NAME = [
  /tezi\s*varandel[^0-9]{0,80}([0-9]{6})(?![0-9])/i,
  /\b(?:code|otp)\b[^0-9]{0,40}([0-9]{6})(?![0-9])/i,
];
const DIGITS_ALONE = /^([0-9]{6})$/;

interface FoundCode {
  code: string;
  /** Six digits on their own may be any number: the member has to confirm them. */
  isSure: boolean;
}

export function codeFromText(copied: string): FoundCode | null {
  const text = copied.trim();
  if (text.length > LONGEST_SMS) return null;
  for (const pattern of [...CODE_BESIDE_NAME, DIGITS_ALONE]) {
    const code = pattern.exec(text)?.[1];
    if (code) return { code, isSure: pattern !== DIGITS_ALONE };
  }
  return null;
}
