import { Text, View } from 'react-native';

import type { EligibleDiagnostic } from '../../../api/transfers';
import { Chip } from '../../../components/inputs/Chip';
import { SearchField } from '../../../components/inputs/SearchField';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { Notice } from '../../../components/notices/Notice';
import { EmptyState } from '../../../components/pages/EmptyState';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { ALL_BOOKS, type BookFilter } from './usePickedBooks';

interface Props {
  total: number;
  shown: number;
  filter: BookFilter;
  onFilter: (filter: BookFilter) => void;
  areAllPicked: boolean;
  onToggleAll: () => void;
  diagnostic?: EligibleDiagnostic;
}

export function EligibleHeading({
  total,
  shown,
  filter,
  onFilter,
  areAllPicked,
  onToggleAll,
  diagnostic,
}: Props) {
  const { search, hasSeveral } = filter;
  const toggleLabel = areAllPicked ? 'Tout désélectionner' : 'Tout sélectionner';
  return (
    <View style={styles.parts}>
      <Notice
        tone="info"
        icon="info"
        text="Sélectionnez un ou plusieurs exemplaires ci-dessous, puis choisissez un destinataire (Point Relais ou Membre Relais). Les exemplaires seront marqués indisponibles jusqu'à ce que le destinataire scanne le QR de remise pour valider la réception."
      />
      <SectionTitle action={shown > 0 ? { label: toggleLabel, onPress: onToggleAll } : undefined}>
        {`Exemplaires éligibles (${shown === total ? total : `${shown} / ${total}`})`}
      </SectionTitle>
      {total > 0 ? (
        <>
          <SearchField
            value={search}
            onChangeText={(text) => onFilter({ ...filter, search: text })}
            placeholder="Rechercher par titre ou auteur…"
            accessibilityLabel="Rechercher un exemplaire par titre ou auteur"
          />
          <Chip
            icon={hasSeveral ? 'check-circle' : 'circle'}
            label="Plusieurs exemplaires"
            accessibilityLabel={`${hasSeveral ? 'Désactiver' : 'Activer'} le filtre plusieurs exemplaires`}
            look="filled"
            color={Colors.blue}
            active={hasSeveral}
            onPress={() => {
              void haptic();
              onFilter({ ...filter, hasSeveral: !hasSeveral });
            }}
            style={styles.chip}
          />
        </>
      ) : (
        <>
          <EmptyState icon="package" title="Aucun exemplaire éligible." />
          {diagnostic && <Diagnostic {...diagnostic} />}
        </>
      )}
      {total > 0 && shown === 0 && (
        <EmptyState
          icon="search"
          title="Aucun exemplaire ne correspond à votre recherche ou au filtre « Plusieurs exemplaires »."
          action={() => onFilter(ALL_BOOKS)}
          actionLabel="Réinitialiser les filtres"
        />
      )}
    </View>
  );
}

function Diagnostic({ message, stats = {}, hint }: EligibleDiagnostic) {
  const figures = Object.entries(stats).map(([name, value]) => `\n• ${name}: ${value}`);
  return (
    <InfoBanner
      variant="warning"
      message={
        <>
          <Text style={texts.bold}>Diagnostic</Text>
          {`\n${message}`}
          <Text style={styles.figures}>{figures}</Text>
          {hint ? <Text style={texts.italic}>{`\n${hint}`}</Text> : null}
        </>
      }
    />
  );
}

const styles = themedStyles(() => ({
  parts: { gap: 12 },
  chip: { alignSelf: 'flex-start' },
  figures: { fontFamily: texts.code.fontFamily },
}));
