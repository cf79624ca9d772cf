import { type ReactNode, useState } from 'react';

import { SegmentedTabs } from '../../../components/inputs/SegmentedTabs';
import { Page } from '../../../components/pages/Page';
import { ScrollPage } from '../../../components/pages/ScrollPage';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { BadgesTab } from './BadgesTab';
import { GamesTab } from './GamesTab';
import { SettingsTab } from './SettingsTab';
import { useGameData } from './useGameData';
import { XpRulesTab } from './XpRulesTab';

const GAMIFICATION_TABS = [
  { key: 'defis', label: 'Défis', icon: 'trophy' },
  { key: 'badges', label: 'Badges', icon: 'award' },
  { key: 'xp', label: 'XP', icon: 'zap' },
  { key: 'settings', label: 'Paramètres', icon: 'settings' },
] as const;
type Tab = (typeof GAMIFICATION_TABS)[number]['key'];

export function AdminGamificationScreen() {
  const [tab, setTab] = useState<Tab>('defis');
  const { games, badges, xpRules, settings } = useGameData();
  const records = [games, badges, xpRules, settings];
  const sections: Record<Tab, ReactNode> = {
    defis: <GamesTab games={games} />,
    badges: <BadgesTab badges={badges} />,
    xp: <XpRulesTab rules={xpRules} />,
    settings: <SettingsTab settings={settings} />,
  };
  return (
    <Page right={false}>
      <SegmentedTabs
        tabs={GAMIFICATION_TABS}
        activeKey={tab}
        onTabPress={(key) => {
          void haptic('select');
          setTab(key);
        }}
      />
      {/* All tabs stay mounted: they keep what was typed, and their place. */}
      {GAMIFICATION_TABS.map(({ key }) => (
        <ScrollPage
          key={key}
          embedded
          records={records}
          style={key !== tab && layout.hidden}
          contentContainerStyle={styles.content}
        >
          {sections[key]}
        </ScrollPage>
      ))}
    </Page>
  );
}

const styles = themedStyles(() => ({
  content: { gap: 12, paddingTop: Spacing.md },
}));
