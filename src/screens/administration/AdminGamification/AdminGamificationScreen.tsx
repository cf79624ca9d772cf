import { type ReactNode, useState } from 'react';
import { KeyboardAvoidingView, ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { SegmentedTabs } from '../../../components/inputs/SegmentedTabs';
import { Page } from '../../../components/pages/Page';
import { RefreshControl } from '../../../platform/RefreshControl';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { BadgesTab } from './BadgesTab';
import { GamesTab } from './GamesTab';
import { SettingsTab } from './SettingsTab';
import { XpRulesTab } from './XpRulesTab';
import { useGameData } from './useGameData';

const GAMIFICATION_TABS = [
  { key: 'defis', label: 'Défis', icon: 'trophy' },
  { key: 'badges', label: 'Badges', icon: 'award' },
  { key: 'xp', label: 'XP', icon: 'zap' },
  { key: 'settings', label: 'Paramètres', icon: 'settings' },
] as const;
type Tab = (typeof GAMIFICATION_TABS)[number]['key'];

/** The challenges, badges and experience that members earn. */
export function AdminGamificationScreen() {
  const { bottom } = useSafeAreaInsets();
  const [tab, setTab] = useState<Tab>('defis');
  const { games, badges, xpRules, settings, refresh } = useGameData();
  const sections: Record<Tab, ReactNode> = {
    defis: <GamesTab games={games} />,
    badges: <BadgesTab badges={badges} />,
    xp: <XpRulesTab rules={xpRules} />,
    settings: <SettingsTab settings={settings} />,
  };
  return (
    <Page title="Gamification" subtitle="Défis, badges et récompenses" right={false}>
      <SegmentedTabs
        tabs={GAMIFICATION_TABS}
        activeKey={tab}
        onTabPress={(key) => {
          void haptic('select');
          setTab(key);
        }}
      />
      <KeyboardAvoidingView behavior="padding" style={layout.fill}>
        {/* What is typed, sent or scrolled to in one tab is still there after a look at another. */}
        {GAMIFICATION_TABS.map(({ key }) => (
          <ScrollView
            key={key}
            style={key !== tab && layout.hidden}
            refreshControl={<RefreshControl refreshing={games.isRefreshing} onRefresh={refresh} />}
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={[styles.content, { paddingBottom: Spacing.xl + bottom }]}
          >
            {sections[key]}
          </ScrollView>
        ))}
      </KeyboardAvoidingView>
    </Page>
  );
}

const styles = themedStyles(() => ({
  content: { gap: 12, padding: Spacing.md },
}));
