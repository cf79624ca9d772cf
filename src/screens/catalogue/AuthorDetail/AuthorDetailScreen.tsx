import { type RouteProp, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { ActivityIndicator, FlatList, Text, View } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import type { ExternalBook } from '../../../api/books';
import type { Author, MainStackParams } from '../../../app/navigation/params';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { IconTouchable } from '../../../components/icons/Icon';
import { useToast } from '../../../feedback/ToastProvider';
import { Picture } from '../../../platform/Picture';
import { RefreshControl } from '../../../platform/RefreshControl';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { a11yHdr, a11yHidden } from '../../../utils/a11y';
import { haptic } from '../../../utils/haptic';
import { matchKey, useBibliography } from './useBibliography';
import { WorkRow } from './WorkRow';

/** A writer and their works, those of the catalogue marked. */
export function AuthorDetailScreen() {
  const { params } = useRoute<RouteProp<Partial<MainStackParams>, 'AuthorDetail'>>();
  const author = params?.author;
  return (
    <SafeAreaView edges={['top']} style={styles.page}>
      {author ? (
        <AuthorPage key={author.name} author={author} />
      ) : (
        <View style={styles.missing}>
          <Text style={styles.notice}>Auteur introuvable.</Text>
        </View>
      )}
    </SafeAreaView>
  );
}

function AuthorPage({ author }: { author: Author }) {
  const navigation = useAppNavigation();
  const { bottom } = useSafeAreaInsets();
  const { showToast } = useToast();
  const { works, matches, ...search } = useBibliography(author.name);

  const open = (work: ExternalBook) => {
    void haptic('light');
    const bookUuid = matches.get(matchKey(work))?.uuid;
    if (bookUuid) navigation.navigate('BookDetail', { bookUuid });
    else showToast(`« ${work.title} » n'est pas encore dans le catalogue Tezi Varandel.`, 'info');
  };

  return (
    <FlatList
      data={search.isLoading || search.error ? [] : works}
      keyExtractor={({ isbn, title }, place) => `${isbn || title}-${place}`}
      renderItem={({ item }) => (
        <WorkRow work={item} match={matches.get(matchKey(item))} onPress={() => open(item)} />
      )}
      ListHeaderComponent={
        <View style={styles.header}>
          <IconTouchable
            name="chevron-left"
            accessibilityLabel="Retour"
            onPress={() => {
              void haptic('light');
              navigation.goBack();
            }}
            style={styles.back}
          />
          <AuthorHeader author={author} />
          <Text {...a11yHdr(2)} style={styles.heading}>
            Bibliographie
          </Text>
          <Count count={works.length} isSearching={search.isSearching} />
        </View>
      }
      ListEmptyComponent={<NoWorks {...search} />}
      contentContainerStyle={[styles.content, { paddingBottom: Spacing.lg + bottom }]}
      refreshControl={
        <RefreshControl
          refreshing={search.isRefreshing}
          onRefresh={search.refresh}
          tintColor={Colors.gold}
          colors={[Colors.gold]}
        />
      }
    />
  );
}

function Count({ count, isSearching }: { count: number; isSearching: boolean }) {
  const s = count > 1 ? 's' : '';
  if (count > 0) {
    return (
      <Text style={styles.small}>
        {`${count} œuvre${s} trouvée${s} — les livres disponibles sur Tezi Varandel sont mis en évidence.`}
      </Text>
    );
  }
  if (!isSearching) return null;
  return <Text style={styles.small}>Recherche en cours sur Google Books et OpenLibrary…</Text>;
}

type NoWorksProps = Pick<ReturnType<typeof useBibliography>, 'isLoading' | 'error' | 'retry'>;

/** What shows in the place of the works. */
function NoWorks({ isLoading, error, retry }: NoWorksProps) {
  if (isLoading) {
    return (
      <View style={styles.state}>
        <ActivityIndicator size="large" color={Colors.gold} />
        <Text style={styles.notice}>Chargement de la bibliographie…</Text>
      </View>
    );
  }
  if (!error) {
    return (
      <View style={styles.state}>
        <Text style={styles.notice}>Aucune œuvre trouvée pour cet auteur.</Text>
      </View>
    );
  }
  return (
    <View style={styles.state}>
      <Text style={styles.notice}>{error}</Text>
      <OutlineButton
        label="Réessayer"
        onPress={() => {
          void haptic('light');
          retry();
        }}
      />
    </View>
  );
}

const initialsOf = (name?: string | null) =>
  (name ?? '')
    .split(' ')
    .map(([first]) => first)
    .slice(0, 2)
    .join('');

export function AuthorHeader({ author }: { author: Author }) {
  const { name, portraitUrl, nationality, bio } = author;
  const [hasFailed, setFailed] = useState(false);
  return (
    <>
      <View style={styles.row}>
        <View {...a11yHidden} style={styles.portrait}>
          {portraitUrl && !hasFailed ? (
            <Picture source={portraitUrl} onError={() => setFailed(true)} />
          ) : (
            <Text style={styles.initials}>{initialsOf(name)}</Text>
          )}
        </View>
        <View style={styles.names}>
          <Text {...a11yHdr(1)} style={styles.name}>
            {name}
          </Text>
          {nationality ? <Text style={styles.nationality}>{nationality}</Text> : null}
        </View>
      </View>
      {bio ? <Text style={styles.bio}>{bio}</Text> : null}
    </>
  );
}

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: Colors.bg },
  missing: { flex: 1, justifyContent: 'center', padding: Spacing.lg },
  content: { padding: Spacing.md },
  header: { marginBottom: Spacing.sm },
  back: {
    alignSelf: 'flex-start',
    marginBottom: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
  },
  heading: {
    marginTop: Spacing.lg,
    marginBottom: Spacing.xs,
    color: Colors.text,
    fontFamily: Typography.serif,
    fontSize: 18,
  },
  small: { color: Colors.textFaint, fontFamily: Typography.sans, fontSize: 11, lineHeight: 16 },
  state: { alignItems: 'center', gap: Spacing.md, paddingVertical: Spacing.lg },
  notice: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 19,
    textAlign: 'center',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.md },
  portrait: {
    width: 72,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 2,
    borderColor: Colors.goldBorder,
    borderRadius: 36,
    backgroundColor: Colors.goldBg,
  },
  initials: { color: Colors.gold, fontFamily: Typography.serif, fontSize: 24 },
  names: { flex: 1, gap: 2 },
  name: { color: Colors.text, fontFamily: Typography.serif, fontSize: 22, lineHeight: 29 },
  nationality: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13 },
  bio: {
    marginTop: Spacing.md,
    color: Colors.text,
    fontFamily: Typography.sans,
    fontSize: 15,
    lineHeight: 23,
  },
}));
