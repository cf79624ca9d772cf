import { Pressable, Text, View } from 'react-native';

import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../theme/tokens';
import { a11yToggle, MIN_TAP_SIZE } from '../../utils/a11y';
import { boundQuotes } from '../../utils/boundQuotes';
import { Icon, type IconName } from '../icons/Icon';

interface Props {
  label: string;
  /** What it means to switch it on. */
  hint?: string;
  icon?: IconName;
  isOn: boolean;
  onChange: (isOn: boolean) => void;
  disabled?: boolean;
  accessibilityLabel?: string;
}

/** Something to switch on or off. All of the row is pressed, and the switch looks alike everywhere. */
export const SwitchRow = ({
  label,
  hint,
  icon,
  isOn,
  onChange,
  disabled = false,
  accessibilityLabel = label,
}: Props) => (
  <Pressable
    {...a11yToggle(accessibilityLabel, isOn, 'switch')}
    accessibilityHint={hint}
    disabled={disabled}
    onPress={() => onChange(!isOn)}
    style={({ pressed }) => [styles.row, (pressed || disabled) && styles.faded]}
  >
    {icon && <Icon name={icon} size={20} color={isOn ? Colors.gold : Colors.textMuted} />}
    <View style={styles.texts}>
      {label ? <Text style={texts.strong}>{label}</Text> : null}
      {hint ? <Text style={texts.small}>{boundQuotes(hint)}</Text> : null}
    </View>
    <View style={[styles.track, isOn && styles.on]}>
      <View style={[styles.thumb, isOn && styles.thumbOn]} />
    </View>
  </Pressable>
);

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: MIN_TAP_SIZE },
  faded: { opacity: 0.7 },
  texts: { flex: 1, gap: 2 },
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
