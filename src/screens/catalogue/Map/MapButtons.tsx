import { View, type ViewStyle } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { minHitSlop } from '../../../platform/a11y';
import type { IconName } from '../../../theme/iconName';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, adaptiveShadow } from '../../../theme/tokens';

interface Props {
  locateBottom: number;
  zoomBottom: number;
  onLocate: () => void;
  onZoom: (direction: 'in' | 'out') => void;
}

export function MapButtons({ locateBottom, zoomBottom, onLocate, onZoom }: Props) {
  return (
    <>
      <View style={[styles.column, { bottom: zoomBottom }]}>
        <MapButton
          label="Zoom avant"
          hint="Rapproche la carte"
          icon="plus"
          onPress={() => onZoom('in')}
          style={styles.upper}
        />
        <MapButton
          label="Zoom arrière"
          hint="Éloigne la carte"
          icon="minus"
          onPress={() => onZoom('out')}
          style={styles.lower}
        />
      </View>
      <View style={[styles.column, { bottom: locateBottom }]}>
        <MapButton
          label="Me localiser"
          hint="Centre la carte sur votre position actuelle"
          icon="navigation"
          onPress={onLocate}
          style={styles.locate}
        />
      </View>
    </>
  );
}

interface ButtonProps {
  label: string;
  hint: string;
  icon: IconName;
  onPress: () => void;
  style: ViewStyle;
}

// Not above and below: the buttons touch there, and would take each other's taps.
const SIDES_ONLY = { left: minHitSlop.left, right: minHitSlop.right };

function MapButton({ label, hint, icon, onPress, style }: ButtonProps) {
  return (
    <Touch
      label={label}
      hint={hint}
      hitSlop={SIDES_ONLY}
      onPress={onPress}
      pressedStyle={styles.pressed}
      style={[styles.button, style]}
    >
      <Icon name={icon} size={22} />
    </Touch>
  );
}

const styles = themedStyles(() => ({
  column: { position: 'absolute', right: Spacing.md },
  button: {
    width: 54,
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    backgroundColor: Colors.bgCard,
    ...adaptiveShadow().card,
  },
  pressed: { backgroundColor: Colors.bgCardDeep },
  upper: { borderTopLeftRadius: Radius.lg, borderTopRightRadius: Radius.lg, borderBottomWidth: 0 },
  lower: { borderBottomLeftRadius: Radius.lg, borderBottomRightRadius: Radius.lg },
  locate: { height: 54, borderRadius: 27 },
}));
