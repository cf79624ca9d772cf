import { useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Button } from '../../../components/buttons/Button';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { SegmentedTabs } from '../../../components/inputs/SegmentedTabs';
import { FormScreen } from '../../../components/pages/FormScreen';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { ask } from '../../../feedback/ask';
import { Spinner } from '../../../platform/views/Spinner';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { NotificationsTab } from './NotificationsTab';
import { PrivacyTab } from './PrivacyTab';
import { usePreferences } from './usePreferences';

const TABS = [
  { key: 'notif', label: 'Notifications', icon: 'bell' },
  { key: 'privacy', label: 'Vie privée', icon: 'lock' },
] as const;

export function PrivacyScreen() {
  const { bottom } = useSafeAreaInsets();
  const [tab, setTab] = useState<(typeof TABS)[number]['key']>('notif');
  const { shown, isLoading, failure, retry, isSaving, isResetting, change, reset } =
    usePreferences();
  const Tab = tab === 'notif' ? NotificationsTab : PrivacyTab;

  const askToReset = () =>
    ask(
      'Réinitialiser les préférences',
      'Voulez-vous vraiment remettre toutes les préférences à leurs valeurs par défaut ?',
      { yes: 'Réinitialiser', onYes: reset, isDestructive: true },
    );
  return (
    <Page right={(isSaving || isResetting) && <Spinner />}>
      {shown ? (
        <>
          <SegmentedTabs tabs={TABS} activeKey={tab} onTabPress={setTab} />
          <FormScreen
            key={tab}
            embedded
            contentContainerStyle={[styles.content, { paddingBottom: Spacing.lg + bottom }]}
          >
            <Tab shown={shown} onChange={change} />
            <OutlineButton
              icon="rotate-ccw"
              label="Réinitialiser les préférences"
              accessibilityLabel="Réinitialiser toutes les préférences aux valeurs par défaut"
              disabled={isSaving}
              loading={isResetting}
              onPress={askToReset}
            />
          </FormScreen>
        </>
      ) : (
        <PageNotice isWaiting={isLoading} text={failure ?? undefined}>
          {!isLoading && <Button label="Réessayer" onPress={retry} />}
        </PageNotice>
      )}
    </Page>
  );
}

const styles = themedStyles(() => ({
  content: { gap: Spacing.md, padding: Spacing.md },
}));
