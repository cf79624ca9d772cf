import { useState } from 'react';
import { Animated, FlatList, Modal, Pressable, Text, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { MapBook } from '../../../api/places';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { TeziAlertLayer } from '../../../feedback/TeziAlertLayer';
import { ToastLayer } from '../../../feedback/ToastLayer';
import { a11yBtn, a11yHdr, a11yHidden } from '../../../utils/a11y';
import { useReveal } from '../../../hooks/useReveal';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';

export interface BookGroup {
  location: string;
  books: MapBook[];
}

/** Of a member's own place the name already says that it is one: "Chez Rasoa". */
const titleOf = (location: string) =>
  /^chez /i.test(location) ? `Livres c${location.slice(1)}` : `Livres ${location && `à ${location}`}`;

interface Props {
  /** The place whose books are listed: the sheet is open while there is one. */
  group: BookGroup | null;
  onOpenBook: (book: MapBook) => void;
  onClose: () => void;
}

const SLIDE_TIME = 250;

export function BookGroupSheet({ group, onOpenBook, onClose }: Props) {
  const { height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const { progress, isShown } = useReveal(group !== null, SLIDE_TIME);
  // While it slides away the sheet still shows its books.
  const [last, setLast] = useState(group);
  if (group && group !== last) setLast(group);
  if (!isShown || !last) return null;

  const title = titleOf(last.location);
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [0.85 * height, 0] });
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
      aria-label={title}
    >
      <View style={styles.room}>
        <Animated.View style={[styles.veil, { opacity: progress }]}>
          <Pressable {...a11yHidden} tabIndex={-1} onPress={onClose} style={styles.outside} />
        </Animated.View>
        <Animated.View
          onAccessibilityEscape={onClose}
          style={[styles.sheet, { transform: [{ translateY }] }]}
        >
          <View style={styles.header}>
            <Text {...a11yHdr()} style={styles.title}>
              {title}
            </Text>
            <IconTouchable
              name="x"
              size={22}
              color={Colors.textMuted}
              accessibilityLabel="Fermer"
              onPress={onClose}
            />
          </View>
          <FlatList
            data={last.books}
            keyExtractor={(book, index) => `${book.copy_uuid ?? book.uuid} ${index}`}
            contentContainerStyle={{ paddingBottom: Spacing.md + bottom }}
            renderItem={({ item }) => <BookRow book={item} onPress={() => onOpenBook(item)} />}
          />
        </Animated.View>
      </View>
      <ToastLayer />
      <TeziAlertLayer />
    </Modal>
  );
}

function BookRow({ book: { title, author }, onPress }: { book: MapBook; onPress: () => void }) {
  return (
    <Pressable
      {...a11yBtn(`Voir ${title}`)}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.bookTitle}>
          {title}
        </Text>
        {author ? (
          <Text numberOfLines={1} style={styles.author}>
            {author}
          </Text>
        ) : null}
      </View>
      <Icon name="chevron-right" size={18} color={Colors.textFaint} />
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  room: { flex: 1, justifyContent: 'flex-end' },
  veil: { position: 'absolute', inset: 0, backgroundColor: 'rgba(0,0,0,0.6)' },
  outside: { flex: 1 },
  sheet: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 480,
    maxHeight: '85%',
    borderTopLeftRadius: Radius.xl,
    borderTopRightRadius: Radius.xl,
    backgroundColor: Colors.bgCard,
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingVertical: Spacing.sm,
    paddingLeft: Spacing.md,
    paddingRight: Spacing.sm,
  },
  title: { flex: 1, color: Colors.text, fontFamily: Typography.serif, fontSize: 18 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: 56,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
  },
  pressed: { backgroundColor: Colors.goldBg },
  texts: { flex: 1 },
  bookTitle: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 15 },
  author: { marginTop: 2, color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13 },
}));
