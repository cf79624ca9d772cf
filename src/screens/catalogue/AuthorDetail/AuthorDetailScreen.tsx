import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useState, type ReactNode } from 'react';
import { Text, View } from 'react-native';

import type { ExternalBook } from '../../../api/books';
import { outcomeOf } from '../../../api/client/attempt';
import { apiErrorMessage } from '../../../api/client/errors';
import type { Author, MainStackParams } from '../../../app/navigation/params';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { IconTouchable } from '../../../components/icons/Icon';
import { ListPage } from '../../../components/pages/ListPage';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { useToast } from '../../../feedback/useToast';
import { a11yHdr, a11yHidden } from '../../../platform/a11y';
import { Picture } from '../../../platform/views/Picture';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { haptic } from '../../../utils/haptic';
import { useBibliography } from './useBibliography';
import { WorkRow } from './WorkRow';

/** Editions of one work share a title, some even an ISBN: their place in the list tells them apart. */
const keyOf = ({ isbn, title }: ExternalBook, place: number) => `${isbn || title}-${place}`;

export function AuthorDetailScreen() {
  const { params } = useRoute<RouteProp<Partial<MainStackParams>, 'AuthorDetail'>>();
  if (params?.author) return <AuthorPage author={params.author} />;
  return (
    <Page title="Auteur" right={false}>
      <PageNotice text="Auteur introuvable." />
    </Page>
  );
}

function AuthorPage({ author }: { author: Author }) {
  const navigation = useNavigation();
  const leave = useLeavePage();
  const { showToast } = useToast();
  const { works, matchOf, isMatching, findMatch } = useBibliography(author.name);

  const open = async (work: ExternalBook) => {
    void haptic('light');
    const match = await outcomeOf(findMatch(work));
    if (!navigation.isFocused()) return;
    if (match instanceof Error) showToast(apiErrorMessage(match), 'error');
    else if (match) navigation.navigate('BookDetail', { bookUuid: match.uuid });
    else showToast(`« ${work.title} » n'est pas encore dans le catalogue Tezi Varandel.`, 'info');
  };

  return (
    <ListPage
      list={works}
      keyOf={keyOf}
      renderItem={({ item }) => (
        <WorkRow
          work={item}
          match={matchOf(item)}
          isMatching={isMatching}
          onPress={() => void open(item)}
        />
      )}
      header={
        <View>
          <IconTouchable
            name="chevron-left"
            accessibilityLabel="Retour"
            onPress={() => {
              void haptic('light');
              leave();
            }}
            style={styles.back}
          />
          <AuthorHeader author={author} />
          <Text {...a11yHdr(2)} style={[texts.heading, styles.heading]}>
            Bibliographie
          </Text>
          <Count count={works.data.length} isSearching={works.loading} />
        </View>
      }
      skeleton={() => (
        <View style={styles.notice}>
          <Spinner size="large" />
          <Text style={texts.small}>Chargement de la bibliographie…</Text>
        </View>
      )}
      skeletonCount={1}
      empty={<Notice text="Aucune œuvre trouvée pour cet auteur." />}
      failure={
        <Notice text={works.error ?? ''}>
          <OutlineButton
            label="Réessayer"
            onPress={() => {
              void haptic('light');
              works.reset();
            }}
          />
        </Notice>
      }
      end={null}
      contentContainerStyle={styles.page}
    />
  );
}

const initialsOf = (name?: string | null) =>
  (name ?? '')
    .split(' ')
    .map(([first]) => first)
    .slice(0, 2)
    .join('');

function AuthorHeader({ author }: { author: Author }) {
  const { name, portraitUrl, nationality, bio } = author;
  const [failedUrl, setFailedUrl] = useState<string>();
  return (
    <>
      <View style={styles.author}>
        <View {...a11yHidden} style={styles.portrait}>
          {portraitUrl && portraitUrl !== failedUrl ? (
            <Picture source={portraitUrl} onError={() => setFailedUrl(portraitUrl)} />
          ) : (
            <Text style={styles.initials}>{initialsOf(name)}</Text>
          )}
        </View>
        <View style={layout.lines}>
          <Text {...a11yHdr(1)} style={[texts.pageTitle, styles.name]}>
            {name}
          </Text>
          {nationality ? <Text style={texts.small}>{nationality}</Text> : null}
        </View>
      </View>
      {bio ? <Text style={[texts.body, styles.bio]}>{bio}</Text> : null}
    </>
  );
}

function Count({ count, isSearching }: { count: number; isSearching: boolean }) {
  if (count > 0) {
    return (
      <Text style={texts.fine}>
        {`${counted(count, 'œuvre trouvée')} — les livres disponibles sur Tezi Varandel sont mis en évidence.`}
      </Text>
    );
  }
  if (!isSearching) return null;
  return <Text style={texts.fine}>Recherche en cours sur Google Books et OpenLibrary…</Text>;
}

function Notice({ text, children }: { text: string; children?: ReactNode }) {
  return (
    <View style={styles.notice}>
      <Text style={[texts.small, texts.centred]}>{text}</Text>
      {children}
    </View>
  );
}

const styles = themedStyles(() => ({
  page: { gap: 0, paddingTop: Spacing.md },
  back: {
    alignSelf: 'flex-start',
    marginBottom: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
  },
  heading: { marginTop: Spacing.lg, marginBottom: Spacing.xs },
  author: { flexDirection: 'row', alignItems: 'center', gap: Spacing.md },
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
  name: { fontSize: 22, lineHeight: 29 },
  bio: { marginTop: Spacing.md },
  notice: { alignItems: 'center', gap: Spacing.md, paddingVertical: Spacing.lg },
}));
