import { Pressable, ScrollView, Text, View } from 'react-native';

import { Icon, type IconName } from '../../../components/icons/Icon';
import type { Layers } from '../../../components/map/mapMessages';
import { themedStyles } from '../../../theme/themedStyles';
import { adaptiveShadow, Colors, Spacing, Typography } from '../../../theme/tokens';
import { a11yBtn, minHitSlop } from '../../../utils/a11y';

interface MapLayer {
  id: keyof Layers;
  label: string;
  icon: IconName;
  color: 'gold' | 'orange' | 'red';
}

const MAP_LAYERS: MapLayer[] = [
  { id: 'books', label: 'Livres', icon: 'book', color: 'gold' },
  { id: 'relays', label: 'Relais', icon: 'package', color: 'orange' },
  { id: 'members', label: 'Membres', icon: 'users', color: 'red' },
];

interface Props {
  layers: Layers;
  onToggle: (layer: keyof Layers) => void;
}

export function LayerChips({ layers, onToggle }: Props) {
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.strip}
      contentContainerStyle={styles.row}
    >
      {MAP_LAYERS.map(({ id, label, icon, color }) => {
        const isActive = layers[id];
        const own = Colors[color];
        return (
          <View key={id} style={styles.ground}>
            <Pressable
              {...a11yBtn(`${isActive ? 'Masquer' : 'Afficher'} la couche ${label}`)}
              hitSlop={minHitSlop}
              onPress={() => onToggle(id)}
              style={[styles.chip, isActive && { borderColor: own, backgroundColor: `${own}18` }]}
            >
              <Icon name={icon} size={14} color={isActive ? own : Colors.textMuted} />
              <Text style={[styles.label, isActive && [styles.active, { color: own }]]}>
                {label}
              </Text>
            </Pressable>
          </View>
        );
      })}
    </ScrollView>
  );
}

const styles = themedStyles(() => ({
  strip: { flexGrow: 0, flexShrink: 0 },
  row: { gap: Spacing.sm, paddingVertical: Spacing.sm },
  // The chips are tinted glass: without this the map would show through.
  ground: { borderRadius: 20, backgroundColor: Colors.bgCard, ...adaptiveShadow().card },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 40,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: 20,
  },
  label: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13 },
  active: { fontFamily: Typography.sansBold },
}));
