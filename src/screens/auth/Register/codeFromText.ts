const LONGEST_SMS = 600;

// The code stands close behind the sender's name or the word "code", with no other digit between.
const BESIDE_NAME = /tezi\s*varandel[^0-9]{0,80}([0-9]{6})(?![0-9])/i;
const PATTERNS = [BESIDE_NAME, /\b(?:code|otp)\b[^0-9]{0,40}([0-9]{6})(?![0-9])/i, /^([0-9]{6})$/];

interface FoundCode {
  code: string;
  /** Without the association's name it may be a bank's code: the member has to confirm it. */
  isSure: boolean;
}

export function codeFromText(copied: string): FoundCode | null {
  const text = copied.trim();
  if (text.length > LONGEST_SMS) return null;
  for (const pattern of PATTERNS) {
    const code = pattern.exec(text)?.[1];
    if (code) return { code, isSure: pattern === BESIDE_NAME };
  }
  return null;
}
