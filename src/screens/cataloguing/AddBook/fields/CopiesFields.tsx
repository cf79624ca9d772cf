import { Text, View } from 'react-native';

import { FieldLabel } from '../../../../components/inputs/FieldLabel';
import { QuantityStepper } from '../../../../components/inputs/QuantityStepper';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../../theme/tokens';
import type { NewCopiesState } from '../form/useNewCopies';
import { DepotChoice } from './DepotChoice';
import { HolderKinds } from './HolderKinds';
import { MemberChoice } from './MemberChoice';

interface Props {
  newCopies: NewCopiesState;
  error?: string;
}

/** Where the new copies are, and how many. */
export function CopiesFields({ newCopies, error }: Props) {
  const { copies, change } = newCopies;
  return (
    <>
      <View style={styles.field}>
        <FieldLabel>{"Détenteur de l'exemplaire"}</FieldLabel>
        <Text style={styles.hint}>
          Où se trouve physiquement ce livre ? Par défaut au siège Tezi Varandel.
        </Text>
        <HolderKinds
          value={copies.holderKind}
          onChange={(holderKind) => change({ holderKind })}
        />
        {error ? (
          <Text role="alert" style={styles.error}>
            {error}
          </Text>
        ) : null}
        {copies.holderKind === 'depot' && (
          <DepotChoice
            depots={newCopies.depots}
            chosen={copies.depotId}
            onChoose={(depotId) => change({ depotId })}
          />
        )}
        {copies.holderKind === 'member' && <MemberChoice newCopies={newCopies} />}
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

const styles = themedStyles(() => ({
  field: { gap: Spacing.sm, marginBottom: Spacing.md },
  hint: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  error: { color: Colors.danger, fontFamily: Typography.sans, fontSize: 13 },
}));
