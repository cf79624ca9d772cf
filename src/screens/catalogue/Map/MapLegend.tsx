import { useState } from 'react';
import { Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { markerColors } from '../../../components/map/markerLooks';
import { a11yHdr } from '../../../platform/a11y';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { useTheme } from '../../../theme/ThemeProvider';
import { Colors, Radius, Spacing, Typography, adaptiveShadow } from '../../../theme/tokens';

export function MapLegend({ bottom }: { bottom: number }) {
  const { isDark } = useTheme();
  const [isOpen, setOpen] = useState(false);
  const { book, relay, member, outline } = markerColors(isDark);
  const dots = [
    { color: book, label: 'Livres' },
    { color: relay, label: 'Relais / Points relais' },
    { color: member, label: 'Membres' },
  ];
  return (
    <View style={[styles.corner, { bottom }]}>
      {isOpen && (
        <View style={styles.panel}>
          <Text {...a11yHdr(2)} style={styles.title}>
            Marqueurs
          </Text>
          {dots.map(({ color, label }) => (
            <View key={label} style={layout.row}>
              <View style={[styles.dot, { backgroundColor: color, borderColor: outline }]} />
              <Text style={styles.label}>{label}</Text>
            </View>
          ))}
          <View style={layout.row}>
            <View style={[styles.dot, styles.office]}>
              <Icon name="book" size={9} />
            </View>
            <Text style={styles.label}>Tezi Varandel (siège)</Text>
          </View>
        </View>
      )}
      <Touch
        label={isOpen ? 'Masquer la légende' : 'Afficher la légende'}
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={styles.button}
      >
        <Icon name="info" size={16} />
        <Text style={styles.buttonText}>Légende</Text>
      </Touch>
    </View>
  );
}

const styles = themedStyles(() => ({
  corner: { position: 'absolute', left: Spacing.md, alignItems: 'flex-start', gap: Spacing.sm },
  panel: {
    gap: Spacing.sm,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
    ...adaptiveShadow().card,
  },
  title: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 13 },
  dot: {
    width: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: 8,
  },
  office: { borderColor: Colors.gold, backgroundColor: Colors.bgCard },
  label: { color: Colors.text, fontFamily: Typography.sans, fontSize: 13 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 40,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: 20,
    backgroundColor: Colors.bgCard,
    ...adaptiveShadow().card,
  },
  buttonText: { color: Colors.gold, fontFamily: Typography.sansMedium, fontSize: 13 },
}));
