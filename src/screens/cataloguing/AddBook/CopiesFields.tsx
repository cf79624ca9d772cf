import type { ReactNode } from 'react';
import { ScrollView, Text, View, type ViewStyle } from 'react-native';

import type { LocationType } from '../../../api/books';
import type { Depot } from '../../../api/places';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { QuantityStepper } from '../../../components/inputs/QuantityStepper';
import { LoadFailure } from '../../../components/notices/LoadFailure';
import { MIN_TAP_SIZE } from '../../../platform/a11y';
import { Spinner } from '../../../platform/views/Spinner';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { MemberChoice } from './MemberChoice';
import type { NewCopiesState } from './useNewCopies';

interface Props {
  newCopies: NewCopiesState;
  error?: string;
}

export function CopiesFields({ newCopies, error }: Props) {
  const { copies, change, depots } = newCopies;
  return (
    <>
      <View style={styles.field}>
        <FieldLabel>{"Détenteur de l'exemplaire"}</FieldLabel>
        <Text style={texts.small}>
          Où se trouve physiquement ce livre ? Par défaut au siège Tezi Varandel.
        </Text>
        <HolderKinds value={copies.holderKind} onChange={(holderKind) => change({ holderKind })} />
        {error ? (
          <Text role="alert" style={texts.error}>
            {error}
          </Text>
        ) : null}
        {copies.holderKind === 'depot' && (
          <HolderBox title="Choisir le point relais :">
            {depots.isLoading ? (
              <Spinner />
            ) : depots.failure && !depots.data ? (
              <LoadFailure record={depots} />
            ) : (
              <DepotChoice
                depots={depots.data ?? []}
                chosen={copies.depotId}
                onChoose={(depotId) => change({ depotId })}
              />
            )}
          </HolderBox>
        )}
        {copies.holderKind === 'member' && (
          <HolderBox title="Choisir le membre relais détenteur :">
            <MemberChoice
              {...newCopies}
              chosen={copies.memberId}
              onChoose={(memberId) => change({ memberId })}
            />
          </HolderBox>
        )}
      </View>
      <View style={styles.field}>
        <QuantityStepper
          label="Nombre d'exemplaires"
          min={1}
          max={50}
          value={copies.count}
          onChange={(count) => change({ count })}
          hint={
            copies.count > 1
              ? `${copies.count} exemplaires seront créés en une fois.`
              : 'Augmentez si vous enregistrez un lot de dons identiques.'
          }
        />
      </View>
    </>
  );
}

const KINDS: [kind: LocationType, icon: IconName, name: string, spoken: string][] = [
  ['unknown', 'building-2', 'Tezi Varandel', 'Détenteur : siège Tezi Varandel'],
  ['depot', 'map-pin', 'Point relais', 'Détenteur : point relais'],
  ['member', 'users', 'Membre Relais', 'Détenteur : membre relais'],
];

interface KindsProps {
  value: LocationType;
  onChange: (kind: LocationType) => void;
}

const HolderKinds = ({ value, onChange }: KindsProps) => (
  <View style={layout.columns}>
    {KINDS.map(([kind, icon, name, spoken]) => {
      const isChosen = kind === value;
      return (
        <ChoiceTile
          key={kind}
          accessibilityLabel={spoken}
          isChosen={isChosen}
          onPress={() => onChange(kind)}
          style={styles.kind}
        >
          <Icon name={icon} size={18} color={isChosen ? Colors.gold : Colors.textMuted} />
          <Text style={[texts.small, styles.kindName, isChosen && texts.accent]}>{name}</Text>
        </ChoiceTile>
      );
    })}
  </View>
);

const HolderBox = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.box}>
    <Text style={texts.medium}>{title}</Text>
    {children}
  </View>
);

interface DepotProps {
  depots: Depot[];
  chosen: number | null;
  onChoose: (id: number) => void;
}

function DepotChoice({ depots, chosen, onChoose }: DepotProps) {
  if (depots.length === 0) {
    return (
      <Text style={texts.small}>
        Aucun dépôt actif. Activez un point relais dans Admin › Dépôts.
      </Text>
    );
  }
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={layout.columns}
    >
      {depots.map(({ id, name, city }) => (
        <ChoiceTile
          key={id}
          accessibilityLabel={`Sélectionner le dépôt ${name}`}
          isChosen={id === chosen}
          onPress={() => onChoose(id)}
          style={styles.depot}
        >
          <Text style={[texts.medium, id === chosen && texts.accent]}>{name}</Text>
          {city ? <Text style={texts.small}>{city}</Text> : null}
        </ChoiceTile>
      ))}
    </ScrollView>
  );
}

interface TileProps {
  accessibilityLabel: string;
  isChosen: boolean;
  onPress: () => void;
  style?: ViewStyle;
  children: ReactNode;
}

function ChoiceTile({ accessibilityLabel, isChosen, onPress, style, children }: TileProps) {
  return (
    <Touch
      label={accessibilityLabel}
      isChosen={isChosen}
      onPress={onPress}
      style={[styles.tile, style, isChosen && styles.chosen]}
    >
      {children}
    </Touch>
  );
}

const styles = themedStyles(() => ({
  field: { gap: Spacing.sm, marginBottom: Spacing.md },
  kind: { flex: 1, alignItems: 'center', gap: Spacing.xs, paddingHorizontal: Spacing.xs },
  kindName: { lineHeight: 17, textAlign: 'center' },
  box: {
    gap: Spacing.sm,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bg,
  },
  depot: { maxWidth: 240 },
  tile: {
    justifyContent: 'center',
    minHeight: MIN_TAP_SIZE,
    paddingHorizontal: 12,
    paddingVertical: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
  },
  chosen: { borderColor: Colors.gold, backgroundColor: Colors.goldCard },
}));
