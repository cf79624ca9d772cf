import { Text, View } from 'react-native';

import type { LocationType } from '../../../../api/books';
import { Icon, type IconName } from '../../../../components/icons/Icon';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../../theme/tokens';
import { ChoiceTile } from '../../shared/ChoiceTile';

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
          <ChoiceTile
            key={kind}
            accessibilityLabel={accessibilityLabel}
            isChosen={isChosen}
            onPress={() => onChange(kind)}
            style={styles.tile}
          >
            <Icon name={icon} size={18} color={isChosen ? Colors.gold : Colors.textMuted} />
            <Text style={[styles.name, isChosen && styles.chosenName]}>{name}</Text>
          </ChoiceTile>
        );
      })}
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: Spacing.sm },
  tile: { flex: 1, alignItems: 'center', gap: Spacing.xs, paddingHorizontal: Spacing.xs },
  name: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 17,
    textAlign: 'center',
  },
  chosenName: { color: Colors.gold, fontFamily: Typography.sansBold },
}));
