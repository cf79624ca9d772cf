import { useRoute, type RouteProp } from '@react-navigation/native';
import { ScrollView, View } from 'react-native';

import type { MainStackParams } from '../../../app/navigation/params';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { BackButton } from '../../../components/pages/BackButton';
import { EmptyState } from '../../../components/pages/EmptyState';
import { Page } from '../../../components/pages/Page';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { BookPage } from './BookPage';
import { useBookDetail } from './useBookDetail';

type Params = Partial<MainStackParams['BookDetail']>;

const MISSING = 'Livre introuvable';

export function BookDetailScreen() {
  const { params = {} } = useRoute<RouteProp<{ BookDetail: Params | undefined }, 'BookDetail'>>();
  const leave = useLeavePage();
  const { book, isLoading, failure, retry, ...detail } = useBookDetail(
    params.book?.uuid ?? params.bookUuid ?? '',
    params.book,
  );
  if (book?.title) {
    return (
      <Page>
        <BookPage {...detail} book={book} params={params} />
      </Page>
    );
  }
  return (
    <Page>
      <View style={styles.bar}>
        <BackButton onPress={leave} />
        {isLoading && <SkeletonBlock width={28} height={28} borderRadius={14} />}
      </View>
      {isLoading ? (
        <BookPlaceholder />
      ) : (
        <View style={styles.missing}>
          <EmptyState
            icon="alert-circle"
            title={MISSING}
            // The service's reason may repeat this title.
            subtitle={failure?.startsWith(MISSING) ? undefined : (failure ?? undefined)}
            action={retry}
            actionLabel="Réessayer"
          />
        </View>
      )}
    </Page>
  );
}

const BookPlaceholder = () => (
  <ScrollView
    accessible
    accessibilityRole="progressbar"
    accessibilityLabel="Chargement de la fiche livre"
    contentContainerStyle={styles.placeholder}
  >
    <View style={styles.hero}>
      <SkeletonBlock width={100} height={136} borderRadius={12} />
      <SkeletonBlock width="70%" height={24} />
      <SkeletonBlock width="45%" height={14} />
      <SkeletonBlock width="55%" height={14} />
      <View style={layout.columns}>
        <SkeletonBlock width={92} height={22} borderRadius={6} />
        <SkeletonBlock width={70} height={22} borderRadius={6} />
      </View>
    </View>
    <View style={styles.block}>
      <SkeletonBlock height={48} borderRadius={12} />
      <SkeletonBlock height={48} borderRadius={12} />
    </View>
    <View style={styles.block}>
      <SkeletonBlock width="40%" height={14} />
      <SkeletonBlock height={13} />
      <SkeletonBlock width="92%" height={13} />
      <SkeletonBlock width="78%" height={13} />
    </View>
    <View style={styles.block}>
      <SkeletonBlock width="35%" height={14} />
      <SkeletonBlock height={60} borderRadius={12} />
    </View>
    <View style={styles.block}>
      <SkeletonBlock width="50%" height={14} />
      <SkeletonBlock height={80} borderRadius={12} />
    </View>
  </ScrollView>
);

const styles = themedStyles(() => ({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: Spacing.lg,
    paddingLeft: Spacing.lg - 10,
  },
  missing: { flex: 1, justifyContent: 'center' },
  placeholder: { gap: Spacing.lg, paddingHorizontal: Spacing.lg, paddingBottom: 40 },
  hero: { alignItems: 'center', gap: 10 },
  block: { gap: 10 },
}));
