import { createContext, createElement, use, useEffect, useState, type ComponentType } from 'react';
import { View } from 'react-native';

import { DefaultSkeletonCard } from '../../components/lists/DefaultSkeletonCard';
import { Skeletons } from '../../components/lists/PaginatedFlatList';
import { EmptyState } from '../../components/pages/EmptyState';
import { ErrorBoundary } from '../../components/pages/ErrorBoundary';
import { Page, RouteTitles } from '../../components/pages/Page';
import { PageNotice } from '../../components/pages/PageNotice';
import { useAfter } from '../../hooks/useAfter';
import { useNetworkReturn } from '../../hooks/useOnlineStatus';
import { themedStyles } from '../../theme/themedStyles';
import { Spacing } from '../../theme/tokens';
import type { Row } from './page';
import type { RootParams } from './params';

/**
 * Loads a screen's code when it is first opened, which in a browser is a request that can fail.
 * When a screen cannot be drawn, its back button and the tabs stay.
 */
export function lazyScreen(
  load: () => Promise<ComponentType>,
  row: Pick<Row<unknown>, 'title' | 'subtitle' | 'isList'> = {},
) {
  let loaded: ComponentType | null = null;
  const loadOnce = async () => (loaded ??= await load());

  function LazyScreen(props: { embedded?: boolean }) {
    const [Screen, setScreen] = useState<ComponentType<typeof props> | null>(() => loaded);
    const [attempt, setAttempt] = useState(1);
    const [hasFailed, setFailed] = useState(false);

    useEffect(() => {
      loadOnce().then(
        (screen) => setScreen(() => screen),
        () => setFailed(true),
      );
    }, [attempt]);

    const retry = () => {
      setFailed(false);
      setAttempt(attempt + 1);
    };
    useNetworkReturn(retry, hasFailed);

    // A page without a title in its row draws its own header. Until it does, an empty header shows the way back.
    const frame = { title: row.title ? undefined : '', right: false, embedded: props.embedded };
    return (
      <RouteTitles value={row}>
        {Screen ? (
          <ErrorBoundary instead={(errorPage) => <Page {...frame}>{errorPage}</Page>}>
            <Screen {...props} />
          </ErrorBoundary>
        ) : (
          <Page {...frame}>
            {hasFailed ? (
              <View style={styles.failure}>
                <EmptyState
                  icon="wifi-off"
                  title="Cette page n’a pas pu être chargée"
                  subtitle="Vérifiez votre connexion."
                  action={retry}
                  actionLabel="Réessayer"
                />
              </View>
            ) : row.isList ? (
              <View style={styles.rows}>
                <Skeletons renderer={DefaultSkeletonCard} count={6} />
              </View>
            ) : (
              <LateNotice />
            )}
          </Page>
        )}
      </RouteTitles>
    );
  }
  return Object.assign(LazyScreen, { loadOnce });
}

/** Shorter waits show nothing, so that most pages open without a flash. */
const LATE_MS = 400;
const LateNotice = () => useAfter(LATE_MS) && <PageNotice isWaiting text="Chargement…" />;

type Embeddable = ComponentType<{ embedded?: boolean }>;
const Nothing: Embeddable = () => null;

/** Holds `screenOf`, which this file cannot import: it leads to all pages, and some of them import this file. */
export const ScreenSource = createContext<(route: keyof RootParams) => Embeddable>(() => Nothing);

/** Shows a page of another area inside a page: areas do not import each other. */
export const EmbeddedPage = ({ route }: { route: keyof RootParams }) =>
  createElement(use(ScreenSource)(route), { embedded: true });

const styles = themedStyles(() => ({
  failure: { flex: 1, justifyContent: 'center' },
  rows: { flex: 1, overflow: 'hidden', padding: Spacing.md, paddingTop: Spacing.sm },
}));
