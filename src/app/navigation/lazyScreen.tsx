import { useEffect, useState, type ComponentType } from 'react';
import { View } from 'react-native';

import { EmptyState } from '../../components/pages/EmptyState';
import { OutlineButton } from '../../components/buttons/OutlineButton';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing } from '../../theme/tokens';
import { navigationRef } from './navigationRef';
import type { Loader } from './screens';

/**
 * A screen whose code comes when it is first opened. In a browser that is a request: when it
 * fails, the page says so and asks again, and the rest of the app goes on.
 */
export function lazyScreen(load: Loader): ComponentType {
  let loaded: ComponentType | null = null;

  return function LazyScreen(props: object) {
    const [Screen, setScreen] = useState(() => loaded);
    const [attempt, setAttempt] = useState(1);
    const [hasFailed, setFailed] = useState(false);

    useEffect(() => {
      if (loaded) return;
      load().then(
        (screen) => {
          loaded = screen;
          setScreen(() => screen);
        },
        () => setFailed(true),
      );
    }, [attempt]);

    if (Screen) return <Screen {...props} />;
    const retry = () => {
      setFailed(false);
      setAttempt(attempt + 1);
    };
    return (
      <View style={styles.page}>
        {hasFailed && (
          <EmptyState
            icon="wifi-off"
            title="Cette page n’a pas pu être chargée"
            subtitle="Vérifiez votre connexion."
            action={retry}
            actionLabel="Réessayer"
          />
        )}
        {hasFailed && navigationRef.canGoBack() && (
          <OutlineButton label="Retour" onPress={() => navigationRef.goBack()} style={styles.back} />
        )}
      </View>
    );
  };
}

const styles = themedStyles(() => ({
  page: { flex: 1, justifyContent: 'center', backgroundColor: Colors.bg },
  back: { alignSelf: 'center', marginTop: Spacing.md, paddingHorizontal: Spacing.lg },
}));
