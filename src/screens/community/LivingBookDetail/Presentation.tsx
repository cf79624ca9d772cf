import { useNavigation } from '@react-navigation/native';
import { View, Text } from 'react-native';

import type { LivingBook } from '../../../api/livingBooks';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { Avatar } from '../../../components/members/Avatar';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yHdr, MIN_TAP_SIZE } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { ratingText, sessionsText } from '../shared/livingBookTexts';

export function Presentation({ book }: { book: LivingBook }) {
  const navigation = useNavigation();
  const { title, owner_uuid: userUuid, owner_name: owner } = book;
  const rating = ratingText(book);
  const name = (
    <>
      <Icon name="user" size={16} />
      <ShortText lines={1} style={[texts.link, layout.shrink]}>
        {owner}
      </ShortText>
    </>
  );
  return (
    <Card style={styles.card}>
      <Avatar
        size={96}
        uri={book.photo_url || book.owner_avatar_url}
        name={owner || title}
        userUuid={userUuid}
      />
      <Text {...a11yHdr(2)} style={[texts.title, texts.centred]}>
        {title}
      </Text>
      {owner && userUuid ? (
        <Touch
          label={`Profil de ${owner}`}
          onPress={() => navigation.navigate('UserProfile', { userUuid })}
          style={styles.owner}
        >
          {name}
        </Touch>
      ) : (
        owner && <View style={styles.owner}>{name}</View>
      )}
      <View style={styles.line}>
        <View style={styles.fact}>
          <Icon name="users" size={14} color={Colors.textMuted} />
          <Text style={texts.small}>{sessionsText(book)}</Text>
        </View>
        {rating && (
          <View style={styles.fact}>
            <Icon name="star" size={14} fill={Colors.gold} />
            <Text style={[texts.small, texts.accent]}>{rating}</Text>
          </View>
        )}
        {book.is_available ? (
          <StatusBadge icon="check-circle" variant="success" label="Disponible" />
        ) : (
          <StatusBadge icon="x-circle" variant="red" label="Indisponible" />
        )}
      </View>
      <View style={styles.line}>
        {book.tags?.map((theme) => (
          <StatusBadge key={theme} icon="tag" variant="gold" label={theme} />
        ))}
      </View>
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { alignItems: 'center', gap: Spacing.sm },
  owner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: MIN_TAP_SIZE,
    maxWidth: '100%',
    paddingHorizontal: Spacing.sm,
  },
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    maxWidth: '100%',
  },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 6 },
}));
