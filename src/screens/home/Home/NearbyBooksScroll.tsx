import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { HomeNearbyBook } from '../../../api/home';
import { CoverImage } from '../../../components/book/CoverImage';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SidewaysRow } from '../../../components/lists/SidewaysRow';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { Avatar } from '../../../components/members/Avatar';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yHidden } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Radius, Spacing } from '../../../theme/tokens';
import { SectionHead } from './SectionHead';

interface Props {
  books?: HomeNearbyBook[];
  isLoading: boolean;
}

export function NearbyBooksScroll({ books, isLoading }: Props) {
  const navigation = useNavigation();
  const openMap = () => navigation.navigate('Map');
  const isEmpty = !books?.length;
  return (
    <View style={layout.stack}>
      <SectionHead icon="map-pin" title="Près de chez vous">
        {!isEmpty && (
          <Touch label="Voir tous les livres sur la carte" onPress={openMap} style={styles.link}>
            <Text style={texts.link}>Voir sur la carte</Text>
            <Icon name="chevron-right" size={14} />
          </Touch>
        )}
      </SectionHead>
      {isEmpty && isLoading ? (
        <View {...a11yHidden} style={[styles.row, styles.placeholders]}>
          {[1, 2, 3, 4].map((place) => (
            <View key={place} style={styles.book}>
              <SkeletonBlock width={90} height={130} />
              <SkeletonBlock width={50} height={14} />
              <SkeletonBlock width={90} height={11} />
            </View>
          ))}
        </View>
      ) : isEmpty ? (
        <Card style={styles.none}>
          {books && (
            <Text style={texts.muted}>Aucun livre disponible près de vous pour le moment.</Text>
          )}
          <Button
            look="outline"
            size="card"
            icon="map"
            label="Voir sur la carte"
            accessibilityLabel="Voir la carte des livres à proximité"
            onPress={openMap}
          />
        </Card>
      ) : (
        <SidewaysRow>
          {books.map((book) => (
            <NearbyBook
              key={book.uuid}
              book={book}
              onPress={() => navigation.navigate('BookDetail', { bookUuid: book.uuid })}
            />
          ))}
        </SidewaysRow>
      )}
    </View>
  );
}

function NearbyBook({ book, onPress }: { book: HomeNearbyBook; onPress: () => void }) {
  const { title, author, owner_name: owner, owner_avatar: avatar, distance_km: distance } = book;
  return (
    <Touch label={`Voir le livre ${title} près de chez vous`} onPress={onPress} style={styles.book}>
      <View {...a11yHidden} style={styles.shown}>
        <CoverImage
          cover={book}
          accessibilityLabel={`Couverture de ${title}`}
          style={styles.cover}
        />
        <StatusBadge
          label={typeof distance === 'number' ? `${distance.toFixed(1)} km` : 'Proche'}
          variant="gold"
          style={styles.distance}
        />
        <ShortText lines={2} style={[texts.small, texts.bold, styles.centred]}>
          {title}
        </ShortText>
        {author ? (
          <ShortText lines={1} style={[texts.fine, texts.italic]}>
            {author}
          </ShortText>
        ) : null}
        {owner ? (
          <ShortText lines={1} style={texts.fine}>
            chez {owner.split(' ')[0]}
          </ShortText>
        ) : null}
        {avatar ? (
          <View style={styles.owner}>
            <Avatar uri={avatar} name={owner || '?'} size={24} />
          </View>
        ) : null}
      </View>
    </Touch>
  );
}

const styles = themedStyles(() => ({
  link: { flexDirection: 'row', alignItems: 'center', gap: 2, minHeight: 32 },
  row: { flexDirection: 'row', gap: 12 },
  placeholders: { overflow: 'hidden' },
  none: { alignItems: 'center', gap: 12, marginBottom: 0 },
  book: {
    alignItems: 'center',
    gap: Spacing.xs,
    width: 120,
    padding: Spacing.sm,
    ...frame(),
  },
  shown: { alignItems: 'center', gap: Spacing.xs, width: '100%' },
  cover: { width: 90, height: 130, borderRadius: Radius.sm },
  distance: { alignSelf: 'center' },
  centred: { color: Colors.text, textAlign: 'center' },
  owner: {
    position: 'absolute',
    top: -4,
    right: -4,
    padding: 2,
    borderRadius: Radius.full,
    backgroundColor: '#fff',
  },
}));
