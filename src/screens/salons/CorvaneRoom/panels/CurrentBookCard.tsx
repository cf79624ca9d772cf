import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, useWindowDimensions, View } from 'react-native';

import { CoverImage } from '../../../../components/book/CoverImage';
import { Button, type ButtonProps } from '../../../../components/buttons/Button';
import { Icon, IconTouchable } from '../../../../components/icons/Icon';
import { StatusBadge } from '../../../../components/notices/StatusBadge';
import { ShortText } from '../../../../components/texts/ShortText';
import type { IconName } from '../../../../theme/iconName';
import { layout, texts } from '../../../../theme/texts';
import { useTextSize } from '../../../../theme/textSize';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing } from '../../../../theme/tokens';
import { currentBookOf, type CurrentBook } from '../../shared/currentBook';
import type { SalonPanelProps } from '../../shared/useSalon';
import { BookPickerSheet } from './BookPickerSheet';
import { labelIn } from './PanelHeader';
import { useBookChange } from './useBookChange';

interface Props extends SalonPanelProps {
  /** Hides the card to save room, but not the sheet that it has opened. */
  isKeyboardOpen: boolean;
}

/** In points, with the usual text size. On a lower screen the whole card would leave the messages no room. */
const LOW_SCREEN = 600;

export function CurrentBookCard({ salon, isMod, isArchived, isKeyboardOpen }: Props) {
  const book = currentBookOf(salon);
  const { choose, remove, isBusy } = useBookChange(salon.uuid);
  const [isPicking, setPicking] = useState(false);
  const isBlocked = isArchived || isBusy;
  const isLow = useWindowDimensions().height / useTextSize() < LOW_SCREEN;

  return (
    <>
      {book && !isKeyboardOpen && (
        <View style={[styles.card, isLow && styles.line]}>
          {isLow ? (
            <ShortText lines={2} maxFontSizeMultiplier={1.4} style={[texts.strong, layout.fill]}>
              {[book.title, book.milestone].filter(Boolean).join(' · ')}
            </ShortText>
          ) : (
            <BookFacts book={book} />
          )}
          <View style={isLow ? styles.icons : styles.buttons}>
            <CatalogueButton isLow={isLow} book={book} />
            {isMod && (
              <>
                <BookButton
                  isLow={isLow}
                  look="outline"
                  icon="edit-3"
                  label="Changer"
                  accessibilityLabel={labelIn(isArchived, 'Changer le livre en cours')}
                  disabled={isBlocked}
                  onPress={() => setPicking(true)}
                />
                <BookButton
                  isLow={isLow}
                  look="dangerOutline"
                  icon="trash-2"
                  label="Retirer"
                  accessibilityLabel={labelIn(isArchived, 'Retirer le livre en cours')}
                  disabled={isBlocked}
                  onPress={() => void remove()}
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
            onPress={() => setPicking(true)}
            style={styles.choose}
          />
        </View>
      )}
      {isMod && (
        <BookPickerSheet visible={isPicking} onClose={() => setPicking(false)} onChoose={choose} />
      )}
    </>
  );
}

const BookFacts = ({ book }: { book: CurrentBook }) => (
  // Beside the button, "Jusqu'au chapitre 15, page 240" would be cut.
  <View style={[styles.book, book.milestone && book.milestone.length > 20 && styles.wide]}>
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

interface BookButtonProps extends ButtonProps {
  isLow: boolean;
  icon: IconName;
  onPress: () => void;
}

const BookButton = ({ isLow, ...button }: BookButtonProps) =>
  isLow ? (
    <IconTouchable
      name={button.icon}
      size={20}
      color={button.look === 'dangerOutline' ? Colors.danger : Colors.gold}
      accessibilityLabel={button.accessibilityLabel}
      disabled={button.disabled}
      onPress={button.onPress}
    />
  ) : (
    <Button size="card" {...button} />
  );

function CatalogueButton({ isLow, book: { key, title } }: { isLow: boolean; book: CurrentBook }) {
  const navigation = useNavigation();
  return (
    <BookButton
      isLow={isLow}
      look="tinted"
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
  line: { flexWrap: 'nowrap', paddingVertical: 0 },
  icons: { flexDirection: 'row' },
  book: { flexGrow: 1, flexShrink: 1, flexBasis: 205, flexDirection: 'row', gap: 12 },
  wide: { flexBasis: '100%' },
  cover: { width: 56, height: 80, borderRadius: 6 },
  label: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  buttons: { flexGrow: 1, flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm },
  catalogue: { flexGrow: 1 },
  choose: { flexGrow: 1 },
}));
