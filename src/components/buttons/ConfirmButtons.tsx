import { View } from 'react-native';

import { layout } from '../../theme/texts';
import { Button, type ButtonProps } from './Button';

interface Props extends Omit<ButtonProps, 'style'> {
  onCancel: () => void;
  cancelLabel?: string;
  cancelAccessibilityLabel?: string;
  cannotCancel?: boolean;
  confirmFlex?: number;
}

export const ConfirmButtons = ({
  onCancel,
  cancelLabel = 'Annuler',
  cancelAccessibilityLabel,
  cannotCancel = false,
  confirmFlex = 1,
  ...confirm
}: Props) => (
  <View style={layout.columns}>
    <Button
      look="outline"
      label={cancelLabel}
      accessibilityLabel={cancelAccessibilityLabel}
      disabled={cannotCancel}
      onPress={onCancel}
      style={layout.fill}
    />
    <Button {...confirm} style={{ flex: confirmFlex }} />
  </View>
);
