import { fr, type TranslationKey } from './fr';
import { TRANSLATIONS } from './translations';

/** What a screen relies on besides the words: the blanks at both ends and the placeholders, plural endings aside. */
function shape(text: string) {
  const placeholders = text.match(/\{\w+\}/g) ?? [];
  return {
    leadingBlank: text.startsWith(' '),
    trailingBlank: text.endsWith(' '),
    placeholders: [...new Set(placeholders)].filter((name) => !name.endsWith('Plural}')).sort(),
  };
}

test.each(['mg', 'en'] as const)(
  'the texts in "%s" fit where the French ones stand',
  async (code) => {
    const table = await TRANSLATIONS[code]();
    const keys = Object.keys(fr) as TranslationKey[];
    expect(keys.filter((key) => !table[key].trim() || !fr[key].trim())).toEqual([]);
    expect(Object.fromEntries(keys.map((key) => [key, shape(table[key])]))).toEqual(
      Object.fromEntries(keys.map((key) => [key, shape(fr[key])])),
    );
  },
);
