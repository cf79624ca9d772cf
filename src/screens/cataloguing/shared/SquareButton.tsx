import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { MIN_TAP_SIZE } from '../../../platform/a11y';
import { Spinner } from '../../../platform/views/Spinner';
import type { IconName } from '../../../theme/iconName';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';

interface Props {
  icon: IconName;
  accessibilityLabel: string;
  isBusy?: boolean;
  onPress: () => void;
}

export function SquareButton({ icon, accessibilityLabel, isBusy = false, onPress }: Props) {
  return (
    <Touch
      label={accessibilityLabel}
      aria-busy={isBusy}
      disabled={isBusy}
      onPress={onPress}
      style={styles.button}
    >
      {isBusy ? <Spinner /> : <Icon name={icon} size={20} color={Colors.gold} />}
    </Touch>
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
}));
