import type { View } from './native/views';
import type { RunningPhone } from './startPhone';

/** In points: nearly half of a small screen. */
const KEYBOARD = 290;

/** Opens the keyboard for a field, and says so if it covers the field. */
export async function coverOf(phone: RunningPhone, field: View): Promise<string[]> {
  phone.scrollInSight(field);
  phone.focus(field);
  phone.setKeyboard(KEYBOARD);
  await phone.settle();
  const points = Math.round(phone.bottomOf(field) - phone.screen.height + KEYBOARD);
  phone.setKeyboard(0);
  const { accessibilityLabel, placeholder } = field.props;
  const name = accessibilityLabel ?? placeholder;
  return points > 1 ? [`the keyboard covers ${points} points of "${name}"`] : [];
}
