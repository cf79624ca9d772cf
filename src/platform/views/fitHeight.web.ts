import type { TextInput } from 'react-native';

/** Grows a multiline field with its text, which phones do by themselves. `maxHeight` still applies. */
export function fitHeight(field: TextInput | null): void {
  const area = field as unknown as HTMLTextAreaElement | null;
  if (!area) return;
  const { scrollTop } = area;
  // `scrollHeight` is never less than the field's height, so shrink the field first.
  area.style.height = '0';
  area.style.height = `${area.scrollHeight + area.offsetHeight - area.clientHeight}px`;
  area.scrollTop = scrollTop;
}
