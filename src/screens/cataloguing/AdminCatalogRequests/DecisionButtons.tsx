/*
 * Draws the approve and reject buttons of one request side by side, both through the same local
 * button component. A single busy flag from the parent disables the pair, while the spinner takes
 * the place of the approve button's content only. Nothing is kept in state here: presses go
 * straight to the parent's callbacks, and the title serves only to tell assistive technology which
 * request a button decides.
 */
import { ActivityIndicator, Pressable, View } from 'react-native';

import { a11yBtn } from '../../../utils/a11y';
import { Icon, type IconName } from '../../../components/icons/Icon';
import { OneLineText } from '../../../platform/OneLineText';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  title: string;
  isBusy: boolean;
  onApprove: () => void;
  onReject: () => void;
}

export function DecisionButtons({ title, isBusy, onApprove, onReject }: Props) {
  return (
    <View style={styles.row}>
      <DecisionButton
        look="approve"
        icon="check"
        label="Approuver"
        accessibilityLabel={`Approuver la demande « ${title} »`}
        disabled={isBusy}
        spins={isBusy}
        onPress={onApprove}
      />
      <DecisionButton
        look="reject"
        icon="x"
        label="Rejeter"
        accessibilityLabel={`Rejeter la demande « ${title} »`}
        disabled={isBusy}
        onPress={onReject}
      />
    </View>
  );
}

interface ButtonProps {
  /**
   * Doubles as a key into the styles below, so a new value needs a style entry of the same name.
   */
  look: 'approve' | 'reject';
  icon: IconName;
  label: string;
  accessibilityLabel: string;
  disabled: boolean;
  /**
   * The reject button leaves it out, so while busy that one is dimmed but keeps its icon and
   * label.
   */
  spins?: boolean;
  onPress: () => void;
}

function DecisionButton({
  look,
  icon,
  label,
  accessibilityLabel,
  disabled,
  spins = false,
  onPress,
}: ButtonProps) {
  // One colour serves the icon, the label and the spinner: white on the solid green of approve,
  // red on the paler reject background.
  const color = look === 'approve' ? '#FFFFFF' : Colors.red;
  return (
    <Pressable
      {...a11yBtn(accessibilityLabel, { disabled })}
      aria-busy={spins}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        styles[look],
        pressed && styles.pressed,
        disabled && styles.disabled,
      ]}
    >
      {spins ? (
        <ActivityIndicator size="small" color={color} />
      ) : (
        <>
          <Icon name={icon} size={16} color={color} />
          <OneLineText style={[styles.label, { color }]}>{label}</OneLineText>
        </>
      )}
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: Spacing.sm, marginTop: Spacing.xs },
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: Spacing.sm,
    borderWidth: 1,
    borderRadius: Radius.md,
  },
  approve: { borderColor: Colors.green, backgroundColor: Colors.green },
  reject: { borderColor: Colors.redBorder, backgroundColor: Colors.redBg },
  pressed: { opacity: 0.75 },
  disabled: { opacity: 0.5 },
  label: { flexShrink: 1, fontFamily: Typography.sansBold, fontSize: 14 },
}));
