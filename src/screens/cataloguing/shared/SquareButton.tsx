import { ActivityIndicator, Pressable } from 'react-native';

import { a11yBtn, MIN_TAP_SIZE } from '../../../utils/a11y';
import { Icon, type IconName } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';

interface Props {
  icon: IconName;
  accessibilityLabel: string;
  isBusy?: boolean;
  onPress: () => void;
}

/** Stands beside a text field. */
export function SquareButton({ icon, accessibilityLabel, isBusy = false, onPress }: Props) {
  return (
    <Pressable
      {...a11yBtn(accessibilityLabel, { disabled: isBusy })}
      aria-busy={isBusy}
      disabled={isBusy}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      {isBusy ? (
        <ActivityIndicator size="small" color={Colors.gold} />
      ) : (
        <Icon name={icon} size={20} color={Colors.gold} />
      )}
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  button: {
    width: MIN_TAP_SIZE,
    height: MIN_TAP_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  pressed: { opacity: 0.7 },
}));
