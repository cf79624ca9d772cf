import { View } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { Spacing } from '../../theme/tokens';
import { Button, type ButtonProps } from './Button';

interface Props extends Omit<ButtonProps, 'style'> {
  onCancel: () => void;
  cancelLabel?: string;
  cancelAccessibilityLabel?: string;
  cannotCancel?: boolean;
  /** How many times as wide as the button that cancels. */
  width?: number;
}

/** What a form is for, with the way out beside it. */
export const ConfirmButtons = ({
  onCancel,
  cancelLabel = 'Annuler',
  cancelAccessibilityLabel,
  cannotCancel = false,
  width = 1,
  ...confirm
}: Props) => (
  <View style={styles.row}>
    <Button
      look="outline"
      label={cancelLabel}
      accessibilityLabel={cancelAccessibilityLabel}
      disabled={cannotCancel}
      onPress={onCancel}
      style={styles.cancel}
    />
    <Button {...confirm} style={{ flex: width }} />
  </View>
);

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: Spacing.sm },
  cancel: { flex: 1 },
}));
