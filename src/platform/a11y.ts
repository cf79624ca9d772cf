import {
  Platform,
  StyleSheet,
  type AccessibilityProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

interface A11yProps extends AccessibilityProps {
  'aria-level'?: number;
  'aria-invalid'?: boolean;
}

/** For attributes of browsers. On phones they would override the `accessibilityState` that a caller adds. */
function webOnly(props: A11yProps): A11yProps {
  return Platform.OS === 'web' ? props : {};
}

/** Leaves one full stop where a sentence ends with an abbreviation: "31 déc.." becomes "31 déc.". */
export const sentences = (label: string) => label.replace(/([^.])([.!?…])\.(?=\s|$)/g, '$1$2');

interface ButtonOptions {
  disabled?: boolean;
  hint?: string;
}

export function a11yBtn(label: string, { disabled = false, hint }: ButtonOptions = {}): A11yProps {
  return {
    accessible: true,
    accessibilityRole: 'button',
    accessibilityLabel: sentences(label),
    accessibilityState: { disabled },
    ...(hint && { accessibilityHint: hint }),
    ...webOnly({ 'aria-disabled': disabled }),
  };
}

interface FieldOptions {
  required?: boolean;
  error?: string | null;
  /** The `nativeID` of the `FieldLabel` or `SpokenLabel` that names the field. */
  labelledBy?: string;
}

export const requiredLabel = (label: string) => `${label} (obligatoire)`;

export function a11yField(
  label: string,
  { required = false, error, labelledBy }: FieldOptions = {},
): A11yProps {
  return {
    accessible: true,
    accessibilityLabel: required ? requiredLabel(label) : label,
    // Android's screen reader reads an empty field's placeholder in place of its label (React Native issue 55004).
    ...(Platform.OS === 'android' && { accessibilityLabelledBy: labelledBy }),
    ...(error && { accessibilityHint: `Erreur : ${error}`, ...webOnly({ 'aria-invalid': true }) }),
  };
}

export function a11yHdr(level = 1): A11yProps {
  return { accessible: true, accessibilityRole: 'header', 'aria-level': level };
}

export const a11yHidden: A11yProps = {
  accessible: false,
  accessibilityElementsHidden: true,
  importantForAccessibility: 'no-hide-descendants',
  ...webOnly({ 'aria-hidden': true }),
};

export function a11yImg(label?: string): A11yProps {
  return label
    ? { accessible: true, accessibilityRole: 'image', accessibilityLabel: label }
    : a11yHidden;
}

export function a11yLink(label: string, { hint }: { hint?: string } = {}): A11yProps {
  return {
    accessible: true,
    accessibilityRole: 'link',
    accessibilityLabel: label,
    ...(hint && { accessibilityHint: hint }),
  };
}

export function a11yList(label: string): A11yProps {
  return { accessible: false, accessibilityRole: 'list', accessibilityLabel: label };
}

export function a11yLive(mode: 'polite' | 'assertive' = 'polite'): A11yProps {
  return { accessible: true, accessibilityLiveRegion: mode, 'aria-live': mode };
}

export function a11yProgress(label: string, fraction: number): A11yProps {
  const now = Math.round(fraction * 100) / 100;
  const text = `${Math.round(fraction * 100)}%`;
  return {
    accessible: true,
    accessibilityRole: 'progressbar',
    accessibilityLabel: label,
    accessibilityValue: { min: 0, max: 1, now, text },
    ...webOnly({
      'aria-valuemin': 0,
      'aria-valuemax': 1,
      'aria-valuenow': now,
      'aria-valuetext': text,
    }),
  };
}

export function a11yTab(label: string, selected: boolean): A11yProps {
  return {
    accessible: true,
    accessibilityRole: 'tab',
    accessibilityLabel: label,
    accessibilityState: { selected },
    ...webOnly({ 'aria-selected': selected }),
  };
}

export function a11yToggle(
  label: string,
  checked: boolean,
  role: 'checkbox' | 'switch' = 'checkbox',
): A11yProps {
  return {
    accessible: true,
    accessibilityRole: role,
    accessibilityLabel: label,
    accessibilityState: { checked },
    ...webOnly({ 'aria-checked': checked }),
  };
}

/** Browsers read `aria-selected` on tabs only, so a chosen button counts as pressed there. */
const a11yChosen = (isChosen: boolean) =>
  Platform.OS === 'web' ? { 'aria-pressed': isChosen } : { 'aria-selected': isChosen };

export const MIN_TAP_SIZE = 44;

export const minHitSlop = { top: 12, bottom: 12, left: 12, right: 12 };

/** Browsers ignore `minHitSlop`: there, only this style gives a small button enough room to be tapped. */
export function minTapStyle(extra?: StyleProp<ViewStyle>): ViewStyle {
  return {
    minWidth: MIN_TAP_SIZE,
    minHeight: MIN_TAP_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    ...StyleSheet.flatten(extra),
  };
}

/** A text with a spoken wording of its own. Browsers always read the text itself. */
export const a11yText = (label: string): A11yProps =>
  Platform.OS === 'web'
    ? {}
    : { accessible: true, accessibilityRole: 'text', accessibilityLabel: label };

export type ChoiceRole = 'button' | 'radio' | 'checkbox' | 'tab';

export function a11yChoice(
  role: ChoiceRole | 'switch',
  label: string,
  isChosen: boolean | undefined,
  options: ButtonOptions = {},
): A11yProps {
  const button = a11yBtn(label, options);
  if (isChosen === undefined) return button;
  if (role === 'button') return { ...button, ...a11yChosen(isChosen) };
  const isTab = role === 'tab';
  return {
    ...button,
    accessibilityRole: role,
    accessibilityState: {
      disabled: !!options.disabled,
      [isTab ? 'selected' : 'checked']: isChosen,
    },
    ...webOnly({ [isTab ? 'aria-selected' : 'aria-checked']: isChosen }),
  };
}
