import { Text, View } from 'react-native';

import type { Book } from '../../../api/books';
import { CoverImage } from '../../../components/book/CoverImage';
import { TitleAndAuthor } from '../../../components/book/TitleAndAuthor';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { Badge } from '../../../components/notices/Badge';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';

interface Props {
  book: Book;
  requestCount: number;
  onOpen: () => void;
}

export function HeldBookRow({ book, requestCount, onOpen }: Props) {
  const { title, author } = book;
  const isAsked = requestCount > 0;
  return (
    <Touch
      label={`Details de ${title}${isAsked ? ' — demande de remise en attente' : ''}`}
      onPress={onOpen}
      style={[
        styles.row,
        book.withdrawal_status ? styles.withdrawn : null,
        isAsked && styles.asked,
      ]}
    >
      <CoverImage cover={book} iconSize={16} style={styles.cover} />
      <View style={layout.lines}>
        <TitleAndAuthor look="medium" title={title} author={author} />
        {isAsked && (
          <View style={styles.requests}>
            <Icon name="alert-circle" size={12} color={Colors.gold} />
            <Text style={[texts.fine, texts.accent, layout.fill]}>
              {`${counted(requestCount, 'demande')} de remise`}
            </Text>
          </View>
        )}
      </View>
      <View>
        <StateBadge book={book} isAsked={isAsked} />
      </View>
    </Touch>
  );
}

function StateBadge({ book, isAsked }: { book: Book; isAsked: boolean }) {
  const { t } = useLanguage();
  if (isAsked) return <StatusBadge variant="gold" icon="send" label="A remettre" />;
  if (book.withdrawal_status) return <StatusBadge variant="danger" icon="archive" label="Retire" />;
  const isFree = !!book.is_available;
  return (
    <Badge label={t(isFree ? 'catalogue.available' : 'catalogue.borrowed')} available={isFree} />
  );
}

export function BorrowSkeletonCard() {
  return (
    <View accessible accessibilityRole="progressbar" accessibilityLabel="Chargement des emprunts">
      <Card style={styles.skeleton}>
        <SkeletonBlock width={52} height={72} borderRadius={Radius.sm} />
        <View style={styles.lines}>
          <SkeletonBlock width="70%" height={16} />
          <SkeletonBlock width="45%" height={12} />
          <SkeletonBlock width="60%" height={11} />
          <SkeletonBlock width={92} height={20} borderRadius={6} />
        </View>
      </Card>
    </View>
  );
}

const styles = themedStyles(() => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 10,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  withdrawn: { borderColor: Colors.redBorder, opacity: 0.8 },
  asked: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldCard },
  cover: { width: 36, height: 52, borderRadius: 4 },
  requests: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  skeleton: { flexDirection: 'row', gap: 12, marginBottom: 0 },
  lines: { flex: 1, gap: 8 },
}));
