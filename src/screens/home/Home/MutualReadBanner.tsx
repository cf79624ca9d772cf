import { Text, View } from 'react-native';

import type { MutualRead } from '../../../api/home';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';

interface Props {
  items?: MutualRead[];
  onOpenConversation: (item: MutualRead) => void;
}

/** A friend reads the same book. */
export function MutualReadBanner({ items = [], onOpenConversation }: Props) {
  const [item] = items;
  if (!item) return null;
  return (
    <View style={styles.banner}>
      <View style={styles.badge}>
        <Icon name="users" size={18} />
      </View>
      <View style={styles.words}>
        <Text style={[texts.label, texts.accent]}>Lecture partagée</Text>
        <Text numberOfLines={2} style={texts.medium}>
          Vous et <Text style={texts.accent}>{item.friend_user_name}</Text> lisez «{'\u00a0'}
          <Text style={texts.italic}>{item.book_title}</Text>
          {'\u00a0'}» en ce moment.
        </Text>
        <Button
          look="tinted"
          size="card"
          icon="message-circle"
          label="Discuter de ce livre"
          accessibilityLabel={`Lancer une conversation avec ${item.friend_user_name}`}
          onPress={() => onOpenConversation(item)}
          style={styles.button}
        />
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  banner: {
    flexDirection: 'row',
    gap: 12,
    padding: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.lg,
    backgroundColor: Colors.goldCard,
  },
  badge: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 40,
    height: 40,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
  },
  words: { flex: 1, gap: Spacing.xs },
  button: { alignSelf: 'flex-start' },
}));
