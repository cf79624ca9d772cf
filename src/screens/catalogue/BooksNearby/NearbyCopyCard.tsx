import { Text, View } from 'react-native';

import type { NearbyCopy } from '../../../api/books';
import { BookRow } from '../../../components/book/BookRow';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { ShortText } from '../../../components/texts/ShortText';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../theme/tokens';
import { toneColors } from '../../../theme/tones';

interface Props {
  copy: NearbyCopy;
  onPress: () => void;
}

function statusOf({ isAvailable, borrow }: NearbyCopy): string {
  if (isAvailable) return 'Disponible';
  return borrow?.borrowerName ? `Emprunté par ${borrow.borrowerName}` : 'Indisponible';
}

function keeperOf({ locationType, holder, depot }: NearbyCopy): string {
  const name = holder?.name || depot?.name || '—';
  const city = holder?.city || depot?.city;
  return `${locationType === 'depot' ? 'Point Relais' : 'Chez'} : ${name}${city ? `, ${city}` : ''}`;
}

export function NearbyCopyCard({ copy, onPress }: Props) {
  const { title, author, distanceKm, isAvailable } = copy;
  const status = statusOf(copy);
  const distance = distanceKm == null ? null : `à ${distanceKm} km`;
  const { text, background, frame } = toneColors(isAvailable ? 'success' : 'warning');
  const dot = isAvailable ? Colors.green : Colors.gold;
  return (
    <BookRow
      title={title}
      author={author}
      coverExternal={copy.coverExternal}
      coverUrl={copy.coverUrl}
      coverStyle={styles.cover}
      accessibilityLabel={[`Livre ${title}${author ? ` par ${author}` : ''}`, distance, status]
        .filter(Boolean)
        .join(', ')}
      onPress={onPress}
    >
      {distance && (
        <View style={styles.distance}>
          <Icon name="map-pin" size={12} color={Colors.gold} />
          <Text style={[texts.small, styles.kilometres]}>{distance}</Text>
        </View>
      )}
      <ShortText lines={2} style={texts.small}>
        {keeperOf(copy)}
      </ShortText>
      <View style={[styles.badge, { backgroundColor: background, borderColor: frame }]}>
        <View style={[styles.dot, { backgroundColor: dot }]} />
        <Text style={[styles.status, { color: text }]}>{status}</Text>
      </View>
    </BookRow>
  );
}

export function NearbyCopySkeleton() {
  return (
    <Card style={styles.skeletonCard}>
      <SkeletonBlock width={56} height={80} borderRadius={Radius.sm} />
      <View style={styles.middle}>
        <SkeletonBlock width="80%" height={14} />
        <SkeletonBlock width="55%" height={12} />
        <SkeletonBlock width="40%" height={11} />
        <SkeletonBlock width="65%" height={11} />
        <SkeletonBlock width={70} height={16} borderRadius={Radius.sm} />
      </View>
    </Card>
  );
}

const styles = themedStyles(() => ({
  cover: { alignSelf: 'flex-start', width: 56, height: 80, borderRadius: Radius.sm },
  distance: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  kilometres: { color: Colors.gold, fontFamily: Typography.sansMedium },
  badge: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    maxWidth: '100%',
    marginTop: 2,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderWidth: 1,
    borderRadius: Radius.full,
  },
  dot: { width: 6, height: 6, borderRadius: 3 },
  status: { flexShrink: 1, fontFamily: Typography.sansMedium, fontSize: 11, lineHeight: 16 },
  skeletonCard: { flexDirection: 'row', gap: 12 },
  middle: { flex: 1, gap: 9, paddingVertical: 3 },
}));
