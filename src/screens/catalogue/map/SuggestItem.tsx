import { Pressable, Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { a11yBtn } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import type { MapSuggestion } from './suggestions';

const icons = {
  book: { name: 'book-open', color: 'gold' },
  member: { name: 'user', color: 'red' },
  depot: { name: 'package', color: 'orange' },
} as const;

interface Props {
  suggestion: MapSuggestion;
  onPress: () => void;
}

export function SuggestItem({ suggestion, onPress }: Props) {
  const { kind, sub } = suggestion;
  const title = suggestion.kind === 'book' ? suggestion.title : suggestion.name;
  const { name, color } = icons[kind];
  return (
    <Pressable
      {...a11yBtn(sub ? `${title}, ${sub}` : title)}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Icon name={name} size={18} color={Colors[color]} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.title}>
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

const styles = themedStyles(() => ({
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
  title: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14 },
  sub: { marginTop: 1, color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 12 },
}));
