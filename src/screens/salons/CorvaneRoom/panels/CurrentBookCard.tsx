import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { CoverImage } from '../../../../components/book/CoverImage';
import { Button } from '../../../../components/buttons/Button';
import { Icon } from '../../../../components/icons/Icon';
import { StatusBadge } from '../../../../components/notices/StatusBadge';
import { ShortText } from '../../../../components/texts/ShortText';
import { layout, texts } from '../../../../theme/texts';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing } from '../../../../theme/tokens';
import { currentBookOf, type CurrentBook } from '../../shared/currentBook';
import type { SalonPanelProps } from '../../shared/useSalon';
import { BookPickerSheet, NOTHING_CHOSEN } from './BookPickerSheet';
import { labelIn } from './PanelHeader';
import { useBookChange } from './useBookChange';
import { useWritingSheet } from './useWritingSheet';

interface Props extends SalonPanelProps {
  /** Hides the card to save room, but not the sheet that it has opened. */
  isKeyboardOpen: boolean;
}

export function CurrentBookCard({ salon, isMod, isArchived, isKeyboardOpen }: Props) {
  const book = currentBookOf(salon);
  const { choose, remove, isBusy } = useBookChange(salon.uuid);
  const sheet = useWritingSheet(`book ${salon.uuid}`, NOTHING_CHOSEN);
  const isBlocked = isArchived || isBusy;

  return (
    <>
      {book && !isKeyboardOpen && (
        <View style={styles.card}>
          <BookFacts book={book} />
          <View style={styles.buttons}>
            <CatalogueButton book={book} />
            {isMod && (
              <>
                <Button
                  look="outline"
                  size="card"
                  icon="edit-3"
                  label="Changer"
                  accessibilityLabel={labelIn(isArchived, 'Changer le livre en cours')}
                  disabled={isBlocked}
                  onPress={sheet.open}
                />
                <Button
                  look="dangerOutline"
                  size="card"
                  icon="trash-2"
                  label="Retirer"
                  accessibilityLabel={labelIn(isArchived, 'Retirer le livre en cours')}
                  disabled={isBlocked}
                  onPress={() => remove(book.key ?? '')}
                />
              </>
            )}
          </View>
        </View>
      )}
      {!book && isMod && !isKeyboardOpen && (
        <View style={styles.card}>
          <Button
            look="tinted"
            size="card"
            icon="plus"
            label="Définir un livre en cours"
            accessibilityLabel={labelIn(isArchived, 'Définir un livre en cours')}
            disabled={isBlocked}
            onPress={sheet.open}
            style={styles.choose}
          />
        </View>
      )}
      {isMod && <BookPickerSheet sheet={sheet} onChoose={choose} />}
    </>
  );
}

const BookFacts = ({ book }: { book: CurrentBook }) => (
  <View style={styles.book}>
    <CoverImage
      cover={book}
      accessibilityLabel={`Couverture du livre ${book.title}`}
      style={styles.cover}
    />
    <View style={layout.lines}>
      <View style={styles.label}>
        <Icon name="bookmark" size={12} />
        <Text maxFontSizeMultiplier={1.4} style={[texts.label, texts.accent]}>
          Livre en cours
        </Text>
      </View>
      <ShortText lines={2} maxFontSizeMultiplier={1.4} style={texts.heading}>
        {book.title}
      </ShortText>
      {book.author && (
        <ShortText lines={1} maxFontSizeMultiplier={1.4} style={texts.fine}>
          {book.author}
        </ShortText>
      )}
      {book.milestone && <StatusBadge variant="gold" icon="flag" label={book.milestone} />}
    </View>
  </View>
);

function CatalogueButton({ book: { key, title } }: { book: CurrentBook }) {
  const navigation = useNavigation();
  return (
    <Button
      look="tinted"
      size="card"
      icon="book-open"
      label="Catalogue"
      accessibilityLabel={`Voir ${title} dans le catalogue`}
      onPress={() => {
        if (key) navigation.navigate('BookDetail', { bookUuid: String(key) });
      }}
      style={styles.catalogue}
    />
  );
}

const styles = themedStyles(() => ({
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: 12,
    paddingVertical: Spacing.sm,
    borderBottomWidth: 1,
    borderBottomColor: Colors.borderFaint,
    backgroundColor: Colors.bgCard,
  },
  book: { flexGrow: 1, flexShrink: 1, flexBasis: 205, flexDirection: 'row', gap: 12 },
  cover: { width: 56, height: 80, borderRadius: 6 },
  label: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  buttons: { flexGrow: 1, flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm },
  catalogue: { flexGrow: 1 },
  choose: { flexGrow: 1 },
}));
