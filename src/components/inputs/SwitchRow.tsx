import { Text, View } from 'react-native';

import { MIN_TAP_SIZE } from '../../platform/a11y';
import type { IconName } from '../../theme/iconName';
import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../theme/tokens';
import { frenchSpacing } from '../../utils/frenchSpacing';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';

interface Props {
  label: string;
  hint?: string;
  icon?: IconName;
  isOn: boolean;
  onChange: (isOn: boolean) => void;
  disabled?: boolean;
  accessibilityLabel?: string;
}

/** Draws its own switch, which looks the same on every platform. */
export const SwitchRow = ({
  label,
  hint,
  icon,
  isOn,
  onChange,
  disabled = false,
  accessibilityLabel = label,
}: Props) => (
  <Touch
    label={accessibilityLabel}
    hint={hint}
    role="switch"
    isChosen={isOn}
    disabled={disabled}
    onPress={() => onChange(!isOn)}
    style={[styles.row, disabled && styles.faded]}
  >
    {icon && <Icon name={icon} size={20} color={isOn ? Colors.gold : Colors.textMuted} />}
    <View style={layout.lines}>
      {label ? <Text style={texts.strong}>{label}</Text> : null}
      {hint ? <Text style={texts.small}>{frenchSpacing(hint)}</Text> : null}
    </View>
    <View style={[styles.track, isOn && styles.on]}>
      <View style={[styles.thumb, isOn && styles.thumbOn]} />
    </View>
  </Touch>
);

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: MIN_TAP_SIZE },
  faded: { opacity: 0.7 },
  track: {
    alignItems: 'flex-start',
    width: 48,
    padding: 3,
    marginLeft: Spacing.xs,
    borderWidth: 1,
    borderColor: Colors.textMuted,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCardDeep,
  },
  on: { alignItems: 'flex-end', borderColor: Colors.gold, backgroundColor: Colors.gold },
  thumb: { width: 20, height: 20, borderRadius: 10, backgroundColor: Colors.textMuted },
  thumbOn: { backgroundColor: Colors.textInverse },
}));
