import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { FeedItem } from '../../../api/reading';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { ShortText } from '../../../components/texts/ShortText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { formatDate } from '../../../utils/dates';
import { frenchSpacing } from '../../../utils/frenchSpacing';
import { useFriendFeedPreview } from '../Profile/spaceData';
import { SpaceCard } from './SpaceCard';

export function FriendFeedCard({ hasPulled }: { hasPulled: boolean }) {
  const navigation = useNavigation();
  const { data: items } = useFriendFeedPreview(hasPulled);
  return (
    <SpaceCard icon="users" title="Fil de mes amis">
      {items?.length ? (
        <>
          {items.map((item) => (
            <News key={item.uuid} item={item} />
          ))}
          <Button
            look="outline"
            size="card"
            label="Voir tout le fil d'activité"
            endIcon="arrow-right"
            onPress={() => navigation.navigate('Home')}
          />
        </>
      ) : (
        <View style={styles.none}>
          <Icon name="user-plus" size={28} />
          {items && (
            <Text style={[texts.muted, texts.centred]}>
              Ajoutez des amis pour voir leur activité ici.
            </Text>
          )}
          <Button
            look="outline"
            size="card"
            label="Trouver des amis"
            accessibilityLabel="Ajouter des amis"
            onPress={() => navigation.navigate('Friends')}
          />
        </View>
      )}
    </SpaceCard>
  );
}

function News({ item }: { item: FeedItem }) {
  const { title, icon, created_at: at } = item;
  const name = item.user_name || item.actor_name || 'Un ami';
  const action = item.label || item.description;
  const isNamed = !action && !!title && title.includes(name);
  return (
    <View style={styles.row}>
      <View style={styles.badge}>
        <Icon name={icon || 'activity'} size={16} />
      </View>
      <View style={layout.fill}>
        <ShortText lines={2} style={texts.muted}>
          {!isNamed && <Text style={[texts.bold, { color: Colors.text }]}>{`${name} `}</Text>}
          {frenchSpacing(action || title || 'a une nouvelle activité')}
        </ShortText>
        {at ? (
          <Text style={texts.fine}>
            {formatDate(at, { weekday: undefined, month: 'short', year: undefined })}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  badge: { padding: 10, borderRadius: Radius.full, backgroundColor: Colors.goldBg },
  none: { alignItems: 'center', gap: Spacing.sm },
}));
