import { Text, View } from 'react-native';

import { InfoBanner } from '../../../components/notices/InfoBanner';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import type { Draft } from './draft';

/** What the look-up of the ISBN gave. */
export function LookUpResult({ found, isUnknown }: Pick<Draft, 'found'> & { isUnknown: boolean }) {
  if (isUnknown) {
    return (
      <InfoBanner
        variant="danger"
        message="ISBN non reconnu. Saisie manuelle ci-dessous. Un administrateur validera votre demande."
      />
    );
  }
  if (!found) return null;
  const { record, source } = found;
  const edition = [record.author, record.published_year].filter(Boolean).join(' · ');
  return (
    <>
      <View accessible style={styles.panel}>
        <Text style={styles.source}>{`TROUVÉ VIA ${source?.toUpperCase() ?? ''}`}</Text>
        <Text style={styles.title}>{record.title}</Text>
        {edition ? <Text style={styles.edition}>{edition}</Text> : null}
      </View>
      {record.uuid ? (
        <View accessible style={styles.known}>
          <Icon name="check" size={16} color={Colors.green} />
          <Text style={styles.knownText}>
            Ce livre existe déjà dans le catalogue Tezi Varandel. Votre déclaration sera soumise
            pour approbation et un exemplaire supplémentaire sera créé après validation.
          </Text>
        </View>
      ) : null}
    </>
  );
}

const styles = themedStyles(() => ({
  panel: {
    gap: 2,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  source: { color: Colors.gold, fontFamily: Typography.sansBold, fontSize: 11, letterSpacing: 1 },
  title: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 15, lineHeight: 21 },
  edition: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  known: { flexDirection: 'row', gap: Spacing.sm },
  knownText: {
    flex: 1,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 19,
  },
}));
