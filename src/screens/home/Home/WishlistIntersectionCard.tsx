import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { WishlistIntersection } from '../../../api/home';
import { CoverImage } from '../../../components/book/CoverImage';
import { Button } from '../../../components/buttons/Button';
import { Card } from '../../../components/lists/Card';
import { SidewaysRow } from '../../../components/lists/SidewaysRow';
import { AvatarStack } from '../../../components/members/AvatarStack';
import { ShortText } from '../../../components/texts/ShortText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { SectionHead } from './SectionHead';

export function WishlistIntersectionCard({ items }: { items: WishlistIntersection[] }) {
  const navigation = useNavigation();
  if (items.length === 0) return null;
  return (
    <View style={layout.stack}>
      <SectionHead icon="book-open" title="Envies partagées" />
      <SidewaysRow>
        {items.map(({ book_uuid: uuid, book_title: title, ...wish }) => (
          <Card key={uuid} style={styles.card}>
            <View style={styles.head}>
              <CoverImage
                cover={{ cover_external: wish.book_cover_external, cover_url: wish.book_cover }}
                accessibilityLabel={`Couverture de ${title}`}
                style={styles.cover}
              />
              <View style={layout.lines}>
                <ShortText lines={2} style={texts.strong}>
                  {title}
                </ShortText>
                <ShortText lines={1} style={texts.small}>
                  {wish.book_author}
                </ShortText>
                <View style={styles.friends}>
                  <AvatarStack members={(wish.friends ?? []).slice(0, 3)} size={24} />
                  {wish.friend_count > 3 && (
                    <Text style={[texts.fine, texts.accent]}>+{wish.friend_count - 3}</Text>
                  )}
                </View>
              </View>
            </View>
            <Button
              size="card"
              look="tinted"
              icon="message-square"
              label="Créer un salon"
              accessibilityLabel={`Créer un salon de lecture pour ${title}`}
              onPress={() =>
                navigation.navigate('CorvaneForm', {
                  presetBookUuid: uuid,
                  presetName: `Salon : ${title}`,
                })
              }
            />
          </Card>
        ))}
      </SidewaysRow>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12, width: 260, marginBottom: 0, padding: 12, borderColor: Colors.goldBorder },
  head: { flexDirection: 'row', gap: 12 },
  cover: { width: 60, height: 88, borderRadius: Radius.sm },
  friends: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
}));
