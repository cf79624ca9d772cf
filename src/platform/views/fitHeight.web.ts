import type { TextInput } from 'react-native';

/** A browser's field keeps its height, whatever is typed; its `maxHeight` still holds. */
export function fitHeight(field: TextInput | null): void {
  const area = field as unknown as HTMLTextAreaElement | null;
  if (!area) return;
  const { scrollTop } = area;
  // The text's own height is told only by a field that is lower.
  area.style.height = '0';
  area.style.height = `${area.scrollHeight + area.offsetHeight - area.clientHeight}px`;
  area.scrollTop = scrollTop;
}
