import { Pressable, Text, View } from 'react-native';

import type { LocationType } from '../../../../api/books';
import { a11yBtn, a11yChosen } from '../../../../feedback/a11y';
import { Icon, type IconName } from '../../../../feedback/Icon';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../../theme/tokens';

interface Kind {
  kind: LocationType;
  icon: IconName;
  name: string;
  accessibilityLabel: string;
}

const KINDS: Kind[] = [
  {
    kind: 'unknown',
    icon: 'building-2',
    name: 'Tezi Varandel',
    accessibilityLabel: 'Détenteur : siège Tezi Varandel',
  },
  {
    kind: 'depot',
    icon: 'map-pin',
    name: 'Point relais',
    accessibilityLabel: 'Détenteur : point relais',
  },
  {
    kind: 'member',
    icon: 'users',
    name: 'Membre Relais',
    accessibilityLabel: 'Détenteur : membre relais',
  },
];

interface Props {
  value: LocationType;
  onChange: (kind: LocationType) => void;
}

export function HolderKinds({ value, onChange }: Props) {
  return (
    <View style={styles.row}>
      {KINDS.map(({ kind, icon, name, accessibilityLabel }) => {
        const isChosen = kind === value;
        return (
          <Pressable
            key={kind}
            {...a11yBtn(accessibilityLabel)}
            {...a11yChosen(isChosen)}
            onPress={() => onChange(kind)}
            style={({ pressed }) => [
              styles.chip,
              isChosen && styles.chosen,
              pressed && styles.pressed,
            ]}
          >
            <Icon name={icon} size={18} color={isChosen ? Colors.gold : Colors.textMuted} />
            <Text style={[styles.name, isChosen && styles.chosenName]}>{name}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: Spacing.sm },
  chip: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.xs,
    minHeight: 64,
    paddingHorizontal: Spacing.xs,
    paddingVertical: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
  },
  chosen: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldBg },
  pressed: { opacity: 0.7 },
  name: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 17,
    textAlign: 'center',
  },
  chosenName: { color: Colors.gold, fontFamily: Typography.sansBold },
}));
