import { Pressable } from 'react-native';

import { a11yBtn, minTapStyle } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { Colors } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';

interface Props {
  icon: string;
  label: string;
  hint: string;
  onPress: () => void;
}

export function BarButton({ icon, label, hint, onPress }: Props) {
  return (
    <Pressable
      {...a11yBtn(label, { hint })}
      onPress={() => {
        void haptic('light');
        onPress();
      }}
      style={({ pressed }) => [minTapStyle(), pressed && { opacity: 0.6 }]}
    >
      <Icon name={icon} size={20} color={Colors.gold} />
    </Pressable>
  );
}
