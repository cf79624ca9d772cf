import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import type { Found } from './useNewBook';

interface Props {
  found: Found;
  isShort?: boolean;
}

export function FoundCard({ found: { record, isKnown }, isShort = false }: Props) {
  const { title, subtitle, author, published_year, publisher, pages, description } = record;
  return (
    <View style={styles.card}>
      <Text
        style={[texts.label, texts.bold, styles.source]}
      >{`TROUVÉ VIA ${record.isbn_source?.toUpperCase() ?? ''}`}</Text>
      <Text style={texts.heading}>{title}</Text>
      {!isShort && (
        <>
          {subtitle ? <Text style={texts.small}>{subtitle}</Text> : null}
          <Facts known={[author, published_year]} />
          <Facts known={[publisher, pages && `${pages} pages`]} />
          {description ? (
            <Text numberOfLines={4} style={[texts.small, styles.summary]}>
              {description}
            </Text>
          ) : null}
        </>
      )}
      {isKnown && (
        <View style={styles.known}>
          <Icon name="layers" size={16} color={Colors.success} />
          <Text style={[texts.small, styles.knownText]}>
            Déjà au catalogue — un nouvel exemplaire sera ajouté à cette œuvre.
          </Text>
        </View>
      )}
    </View>
  );
}

function Facts({ known }: { known: unknown[] }) {
  const line = known.filter(Boolean).join(' · ');
  return line ? <Text style={texts.small}>{line}</Text> : null;
}

const styles = themedStyles(() => ({
  card: {
    gap: Spacing.xs,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.successBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.successCard,
  },
  source: { color: Colors.success },
  summary: { color: Colors.text },
  known: { flexDirection: 'row', gap: Spacing.sm, marginTop: Spacing.xs },
  knownText: { flex: 1, color: Colors.success },
}));
