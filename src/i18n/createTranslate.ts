import { fr, type TranslationKey, type TranslationTable } from './fr';

/** For genres and languages, the key ends in the service's value. Without a text, `t` returns the key itself. */
type TextKey = TranslationKey | `catalogue.${'genre' | 'language'}.${string}`;

type TextParams = Record<string, string | number | null | undefined>;

export type Translate = ReturnType<typeof createTranslate>;

export function createTranslate(table: TranslationTable) {
  const texts: Record<string, string | undefined> = table;
  const french: Record<string, string | undefined> = fr;

  function t(key: TextKey, params?: TextParams): string;
  function t(key: TextKey | null | undefined, params?: TextParams): string | undefined;
  function t(key: TextKey | null | undefined, params: TextParams = {}) {
    if (key == null) return undefined;
    return Object.entries(params).reduce(
      (text, [name, value]) => text.split(`{${name}}`).join(String(value ?? '')),
      texts[key] ?? french[key] ?? key,
    );
  }
  return t;
}
