import { Pressable, View } from 'react-native';

import { Icon, type IconName } from '../../../feedback/Icon';
import { a11yBtn, minHitSlop } from '../../../feedback/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, adaptiveShadow } from '../../../theme/tokens';

interface Props {
  /** How far the lower edges stand from the bottom of the map. */
  locateBottom: number;
  zoomBottom: number;
  onLocate: () => void;
  onZoom: (direction: 'in' | 'out') => void;
}

export function MapButtons({ locateBottom, zoomBottom, onLocate, onZoom }: Props) {
  return (
    <>
      <View style={[styles.zoom, { bottom: zoomBottom }]}>
        <MapButton
          label="Zoom avant"
          hint="Rapproche la carte"
          icon="plus"
          onPress={() => onZoom('in')}
        />
        <View style={styles.line} />
        <MapButton
          label="Zoom arrière"
          hint="Éloigne la carte"
          icon="minus"
          onPress={() => onZoom('out')}
        />
      </View>
      <View style={[styles.locate, { bottom: locateBottom }]}>
        <MapButton
          label="Me localiser"
          hint="Centre la carte sur votre position actuelle"
          icon="navigation"
          onPress={onLocate}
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
}

function MapButton({ label, hint, icon, onPress }: ButtonProps) {
  return (
    <Pressable
      {...a11yBtn(label, { hint })}
      hitSlop={minHitSlop}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <Icon name={icon} size={22} />
    </Pressable>
  );
}

const frame = () => ({
  position: 'absolute' as const,
  right: Spacing.md,
  borderWidth: 1,
  borderColor: Colors.goldBorder,
  backgroundColor: Colors.bgCard,
  overflow: 'hidden' as const,
  ...adaptiveShadow().card,
});

const styles = themedStyles(() => ({
  locate: { ...frame(), width: 54, height: 54, borderRadius: 27 },
  zoom: { ...frame(), width: 54, borderRadius: Radius.lg },
  line: { height: 1, backgroundColor: Colors.borderFaint },
  button: { flexGrow: 1, minHeight: 48, alignItems: 'center', justifyContent: 'center' },
  pressed: { backgroundColor: Colors.goldBg },
}));
