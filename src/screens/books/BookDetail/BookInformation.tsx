import { ScrollView, Text, View } from 'react-native';

import type { Book } from '../../../api/books';
import { Icon } from '../../../components/icons/Icon';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { a11yText } from '../../../platform/a11y';
import { OneLineText } from '../../../platform/views/OneLineText';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { useHasLargeText } from '../../../theme/textSize';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Spacing, Typography } from '../../../theme/tokens';
import { conditionText } from '../../../utils/conditionText';

interface Props {
  book: Book;
  copyCount: number;
  holderCount: number;
}

export function BookInformation({ book, copyCount, holderCount }: Props) {
  const { description } = book;
  const holder = holderName(book) || '—';
  const edition = [
    ['Éditeur', book.publisher],
    ['Année', book.published_year],
    ['Pages', book.pages],
    ['Langue', book.language],
    ['État', conditionText(book.condition_state)],
  ].filter(([, value]) => value && Number(value) !== 0);
  return (
    <>
      <View style={styles.strip}>
        <Figure
          icon="user"
          label="Chez"
          value={holderCount > 1 ? `${copyCount} ex. / ${holderCount} détent.` : holder}
        />
        <Figure icon="map-pin" label="Où" value={book.owner_city || book.city || '—'} />
        <Figure icon="star" label="Note" value={`${(Number(book.rating) || 0).toFixed(1)}/5`} />
        <Figure icon="repeat" label="Éch." value={String(book.borrow_count || 0)} />
      </View>
      {description?.trim() ? (
        <View style={layout.stack}>
          <SectionTitle look="capitals">Résumé</SectionTitle>
          {/* A long summary scrolls by itself, so that the rest of the page stays near. */}
          <ScrollView nestedScrollEnabled style={styles.summary}>
            <Text maxFontSizeMultiplier={1.4} style={[texts.medium, styles.text]}>
              {description}
            </Text>
          </ScrollView>
        </View>
      ) : null}
      <View>
        <SectionTitle look="capitals">Informations</SectionTitle>
        {edition.map(([name, value]) => (
          <View key={name} style={styles.row}>
            <Text style={[texts.muted, styles.name]}>{name}</Text>
            <Text style={[texts.medium, styles.value]}>{value}</Text>
          </View>
        ))}
      </View>
    </>
  );
}

export const holderName = (book: Book) =>
  book.current_holder_name || book.copy_holder_name || book.holder_name || book.owner_name;

function Figure({ icon, label, value }: { icon: IconName; label: string; value: string }) {
  const hasLargeText = useHasLargeText();
  return (
    <View {...a11yText(`${label} : ${value}`)} style={[styles.card, hasLargeText && styles.wide]}>
      <Icon name={icon} size={16} color={Colors.gold} />
      <OneLineText numberOfLines={2} style={[texts.label, styles.figure]}>
        {label}
      </OneLineText>
      <OneLineText numberOfLines={2} style={[texts.medium, styles.figure, styles.figureValue]}>
        {value}
      </OneLineText>
    </View>
  );
}

const styles = themedStyles(() => ({
  strip: { flexDirection: 'row', flexWrap: 'wrap', gap: 5 },
  card: {
    flexGrow: 1,
    flexBasis: '20%',
    alignItems: 'center',
    gap: 3,
    minWidth: 0,
    paddingHorizontal: 2,
    paddingVertical: 10,
    ...frame(),
  },
  // Two in a row, so that a name has room.
  wide: { flexBasis: '40%' },
  figure: { maxWidth: '100%', textAlign: 'center' },
  figureValue: { fontSize: 12, lineHeight: 16 },
  summary: { maxHeight: 200 },
  text: { fontFamily: Typography.sans, lineHeight: 22 },
  row: {
    flexDirection: 'row',
    gap: Spacing.md,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderBottomColor: Colors.borderFaint,
  },
  name: { minWidth: 80 },
  value: { flex: 1, textAlign: 'right' },
}));
