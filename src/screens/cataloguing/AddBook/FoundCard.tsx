import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import type { Found } from './form/useIsbnLookUp';

interface Props {
  found: Found;
  /** Only what tells the book apart. */
  isShort?: boolean;
}

/** The book that the ISBN led to. */
export function FoundCard({ found: { record, isKnown }, isShort = false }: Props) {
  const { title, subtitle, author, published_year, publisher, pages, description } = record;
  return (
    <View style={styles.card}>
      <Text style={styles.source}>{`TROUVÉ VIA ${record.isbn_source?.toUpperCase() ?? ''}`}</Text>
      <Text style={styles.title}>{title}</Text>
      {!isShort && (
        <>
          {subtitle ? <Text style={styles.detail}>{subtitle}</Text> : null}
          <Text style={styles.detail}>{`${author ?? ''} · ${published_year ?? ''}`}</Text>
          {publisher ? (
            <Text style={styles.detail}>{`${publisher} · ${pages ?? ''} pages`}</Text>
          ) : null}
          {description ? (
            <Text numberOfLines={4} style={styles.summary}>
              {description}
            </Text>
          ) : null}
        </>
      )}
      {isKnown && (
        <View style={styles.known}>
          <Icon name="layers" size={16} color={Colors.success} />
          <Text style={styles.knownText}>
            Déjà au catalogue — un nouvel exemplaire sera ajouté à cette œuvre.
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: Spacing.xs,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.successBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.successBg,
  },
  source: { color: Colors.success, fontFamily: Typography.sansBold, fontSize: 11, letterSpacing: 1 },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 17, lineHeight: 24 },
  detail: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  summary: { color: Colors.text, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  known: { flexDirection: 'row', gap: Spacing.sm, marginTop: Spacing.xs },
  knownText: {
    flex: 1,
    color: Colors.success,
    fontFamily: Typography.sansMedium,
    fontSize: 13,
    lineHeight: 19,
  },
}));
