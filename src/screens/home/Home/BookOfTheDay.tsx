import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { CoverImage } from '../../../components/book/CoverImage';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yHidden } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import type { Suggestion } from './homeBooks';
import { SectionHead } from './SectionHead';

const PLACEHOLDER_HEIGHT = 187;

interface Props {
  book: Suggestion | null;
  isLoading: boolean;
}

export function BookOfTheDay({ book, isLoading }: Props) {
  const navigation = useNavigation();
  if (isLoading) return <SkeletonBlock height={PLACEHOLDER_HEIGHT} borderRadius={Radius.lg} />;
  if (!book) return null;
  const { title, author, reason } = book;
  return (
    <View style={layout.stack}>
      <SectionHead icon="book" title="Livre du jour">
        <StatusBadge label="POUR VOUS..." variant="gold" />
      </SectionHead>
      <Card
        accessibilityLabel={`Livre du jour : ${title}${author ? ` de ${author}` : ''}`}
        accessibilityHint="Ouvre le détail du livre"
        onPress={() => navigation.navigate('BookDetail', { bookUuid: book.book_uuid })}
        style={styles.card}
      >
        <View {...a11yHidden} style={styles.shown}>
          <CoverImage cover={book} iconSize={32} style={styles.cover} />
          <View style={styles.words}>
            <ShortText lines={2} style={texts.heading}>
              {title}
            </ShortText>
            {author ? (
              <ShortText lines={1} style={texts.small}>
                {author}
              </ShortText>
            ) : null}
            <Text numberOfLines={reason ? 3 : 2} style={texts.small}>
              {reason
                ? `«\u00a0${reason}\u00a0»`
                : 'Un choix de la communauté, disponible près de vous.'}
            </Text>
            <View style={styles.discover}>
              <Icon name="book-open" size={14} color={Colors.textInverse} />
              <Text style={[texts.small, texts.bold, { color: Colors.textInverse }]}>
                Découvrir
              </Text>
            </View>
          </View>
        </View>
      </Card>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: { marginBottom: 0, padding: 12 },
  shown: { flexDirection: 'row', gap: Spacing.md },
  cover: { width: 90, height: 130, borderRadius: Radius.sm },
  words: { flex: 1, justifyContent: 'center', gap: Spacing.xs },
  discover: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: Spacing.xs,
    paddingVertical: Spacing.xs,
    paddingHorizontal: 12,
    borderRadius: Radius.full,
    backgroundColor: Colors.gold,
  },
}));
