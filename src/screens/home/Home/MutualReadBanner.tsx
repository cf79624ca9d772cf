import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { MutualRead } from '../../../api/home';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { ShortText } from '../../../components/texts/ShortText';
import { useToast } from '../../../feedback/useToast';
import { openConversationSafely } from '../../../hooks/conversations';
import { useBusy } from '../../../hooks/useBusy';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';

export function MutualReadBanner({ item }: { item?: MutualRead }) {
  const navigation = useNavigation();
  const { showToast } = useToast();
  const [isOpening, run] = useBusy();
  if (!item) return null;
  const { friend_user_uuid: friend, friend_user_name: name, book_uuid: bookUuid } = item;
  return (
    <View style={styles.banner}>
      <View style={styles.badge}>
        <Icon name="users" size={18} />
      </View>
      <View style={styles.words}>
        <Text style={[texts.label, texts.accent]}>Lecture partagée</Text>
        <ShortText lines={2} style={texts.medium}>
          Vous et <Text style={texts.accent}>{name}</Text> lisez «{'\u00a0'}
          <Text style={texts.italic}>{item.book_title}</Text>
          {'\u00a0'}» en ce moment.
        </ShortText>
        <Button
          look="tinted"
          size="card"
          icon="message-circle"
          label="Discuter de ce livre"
          accessibilityLabel={`Lancer une conversation avec ${name}`}
          loading={isOpening}
          onPress={() =>
            run(() => openConversationSafely(navigation, friend, name, showToast, { bookUuid }))
          }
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
