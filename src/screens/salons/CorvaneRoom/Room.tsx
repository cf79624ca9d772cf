import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, View } from 'react-native';

import { tellChanged } from '../../../api/client/reloads';
import { SegmentedTabs, type Tab } from '../../../components/inputs/SegmentedTabs';
import { useToast } from '../../../feedback/useToast';
import { useClosePage } from '../../../hooks/useClosePage';
import { useHeightAboveKeyboard } from '../../../platform/input/heightAboveKeyboard';
import { useSocket } from '../../../session/SocketProvider';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { currentBookOf } from '../shared/currentBook';
import type { SalonPanelProps } from '../shared/useSalon';
import { Discussion } from './Discussion';
import { CurrentBookCard } from './panels/CurrentBookCard';
import { EventsPanel } from './panels/EventsPanel';
import { PinnedTab } from './panels/PinnedTab';
import { PollsTab } from './panels/PollsTab';
import { QuotesTab } from './panels/QuotesTab';
import { RatingsTab } from './panels/RatingsTab';

type TabKey = 'discussion' | 'pinned' | 'quotes' | 'polls' | 'notes';

const TABS: Tab<TabKey>[] = [
  { key: 'discussion', label: 'Discussion', icon: 'message-circle' },
  { key: 'pinned', label: 'Épinglés', icon: 'bookmark' },
  { key: 'quotes', label: 'Citations', icon: 'edit-3' },
  { key: 'polls', label: 'Sondages', icon: 'bar-chart' },
];
const NOTES: Tab<TabKey> = { key: 'notes', label: 'Notes', icon: 'star' };

interface Props extends SalonPanelProps {
  initialTab?: TabKey;
  initialMessage?: string;
}

/** Closes the room, and no page above it, when the member is excluded. */
function useExclusion(salon: string) {
  const { onSalonForceLeave } = useSocket();
  const { showToast } = useToast();
  const closePage = useClosePage();
  const onExcluded = useEffectEvent(() => {
    showToast('Vous avez été retiré du salon.', 'info');
    closePage();
    tellChanged('salons');
  });
  useEffect(
    () => onSalonForceLeave(({ salonUuid }) => salonUuid === salon && onExcluded()),
    [onSalonForceLeave, salon],
  );
}

export function Room({ initialTab, initialMessage, ...panel }: Props) {
  useExclusion(panel.salon.uuid);
  const isKeyboardOpen = useHeightAboveKeyboard() !== null;
  const tabs = currentBookOf(panel.salon) ? [...TABS, NOTES] : TABS;
  const [chosen, setChosen] = useState<TabKey>(
    TABS.find(({ key }) => key === initialTab)?.key ?? 'discussion',
  );
  const tab = tabs.some(({ key }) => key === chosen) ? chosen : 'discussion';
  if (tab !== chosen) setChosen(tab);

  // An object, so that asking for the same message again shows it again.
  const [jumpTarget, setJumpTarget] = useState(initialMessage ? { uuid: initialMessage } : null);
  const showMessage = (uuid: string) => {
    setChosen('discussion');
    setJumpTarget({ uuid });
  };
  const [applied, setApplied] = useState(initialMessage);
  if (initialMessage && initialMessage !== applied) {
    setApplied(initialMessage);
    showMessage(initialMessage);
  }

  return (
    <>
      <CurrentBookCard {...panel} isKeyboardOpen={isKeyboardOpen} />
      {!isKeyboardOpen && <SegmentedTabs tabs={tabs} activeKey={tab} onTabPress={setChosen} />}
      {/* Hidden instead of removed: a text being written and the place in the list must stay. */}
      <View style={tab === 'discussion' ? layout.fill : layout.hidden}>
        <Discussion {...panel} isKeyboardOpen={isKeyboardOpen} jumpTarget={jumpTarget} />
      </View>
      {tab === 'pinned' && <PinnedTab {...panel} onJumpToMessage={showMessage} />}
      {tab === 'quotes' && <QuotesTab {...panel} />}
      {tab === 'polls' && <PollsTab {...panel} />}
      {tab === 'notes' && (
        <ScrollView contentContainerStyle={styles.notes}>
          <RatingsTab {...panel} />
          <EventsPanel {...panel} />
        </ScrollView>
      )}
    </>
  );
}

const styles = themedStyles(() => ({
  notes: { paddingBottom: Spacing.xl },
}));
