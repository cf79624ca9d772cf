/*
 * Draws a panel of suggestions that the caller has already found, grouped under a heading for each
 * kind. Kinds without entries are left out, and if all are empty a message quotes the text
 * instead. It holds no state: a pressed row passes its suggestion to onChoose, and closing the
 * panel is up to the caller.
 */
import { Pressable, ScrollView, Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { adaptiveShadow, Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { a11yBtn, a11yHdr, a11yLive } from '../../../utils/a11y';
import type { MapSuggestion, Suggestions } from './mapSuggestions';

/**
 * Headings appear in this order. The ids must match the keys of the suggestions object, which is
 * read with them both for the emptiness test and for the rows.
 */
const sections = [
  { id: 'books', title: 'Livres', icon: 'book-open' },
  { id: 'members', title: 'Membres', icon: 'user' },
  { id: 'depots', title: 'Points relais', icon: 'package' },
] as const;

interface Props {
  suggestions: Suggestions;
  text: string;
  onChoose: (suggestion: MapSuggestion) => void;
}

export function SuggestionPanel({ suggestions, text, onChoose }: Props) {
  // Holds the sections worth drawing, not the suggestions themselves: with two books, no members
  // and one depot, it keeps "Livres" and "Points relais".
  const found = sections.filter(({ id }) => suggestions[id].length > 0);
  // The "handled" setting lets a row take its first tap while the keyboard is still up. Otherwise
  // that tap would be spent on closing the keyboard.
  return (
    <View style={styles.panel}>
      <ScrollView keyboardShouldPersistTaps="handled">
        {found.length === 0 && (
          <Text {...a11yLive()} style={styles.empty}>
            Aucun résultat pour « {text.trim()} »
          </Text>
        )}
        {found.map(({ id, title, icon }) => (
          <View key={id}>
            <View style={styles.heading}>
              <Icon name={icon} size={13} color={Colors.textMuted} />
              <Text {...a11yHdr(2)} style={styles.title}>
                {title}
              </Text>
            </View>
            {suggestions[id].map((suggestion, index) => (
              <SuggestItem
                // One title may stand at several places.
                key={`${suggestion.id} ${index}`}
                suggestion={suggestion}
                onPress={() => onChoose(suggestion)}
              />
            ))}
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * Keyed by the kind of a single suggestion, so singular, unlike the plural section ids. A new kind
 * needs an entry here, or the destructuring in the row fails. Colours are kept as key names and
 * looked up at render.
 */
const icons = {
  book: { name: 'book-open', color: 'gold' },
  member: { name: 'user', color: 'red' },
  depot: { name: 'package', color: 'orange' },
} as const;

interface SuggestItemProps {
  suggestion: MapSuggestion;
  onPress: () => void;
}

/**
 * The row reads its icon and wording from the suggestion alone, without knowing its section.
 */
function SuggestItem({ suggestion, onPress }: SuggestItemProps) {
  const { kind, sub } = suggestion;
  const title = suggestion.kind === 'book' ? suggestion.title : suggestion.name;
  const { name, color } = icons[kind];
  // Screen readers get title and detail as one label, such as "Livre 0, Rabe · Isoraka". An empty
  // sub is left out of the label, so no stray comma is read, and its line is not drawn either.
  return (
    <Pressable
      {...a11yBtn(sub ? `${title}, ${sub}` : title)}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Icon name={name} size={18} color={Colors[color]} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.itemTitle}>
          {title}
        </Text>
        {sub ? (
          <Text numberOfLines={1} style={styles.sub}>
            {sub}
          </Text>
        ) : null}
      </View>
      <Icon name="chevron-right" size={16} color={Colors.textFaint} />
    </Pressable>
  );
}

/**
 * The texts column takes the width between the icon and the chevron, so long titles are cut to one
 * line instead of pushing the chevron out. Rows keep a height of at least 48 even without a detail
 * line.
 */
const styles = themedStyles(() => ({
  panel: {
    flexShrink: 1,
    maxHeight: 360,
    marginTop: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
    overflow: 'hidden',
    ...adaptiveShadow().card,
  },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingTop: 12,
    paddingBottom: 4,
    paddingHorizontal: Spacing.md,
  },
  title: {
    color: Colors.textMuted,
    fontFamily: Typography.sansBold,
    fontSize: 11,
    letterSpacing: 0.5,
    textTransform: 'uppercase',
  },
  empty: {
    padding: Spacing.md,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 14,
    textAlign: 'center',
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 48,
    paddingHorizontal: Spacing.md,
    paddingVertical: 6,
  },
  pressed: { backgroundColor: Colors.goldBg },
  texts: { flex: 1 },
  itemTitle: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14 },
  sub: { marginTop: 1, color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 12 },
}));
