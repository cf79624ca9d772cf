import { rewards as calls } from '../../../api/rewards';
import { useRecord } from '../../../hooks/useRecord';
import { useSheetForm } from '../../../hooks/useSheetForm';
import { rowOfReward, type GameOpening, type RewardRow } from './gameForm';

export function useRewards(opening: GameOpening | null) {
  const code = opening?.game?.code;
  const [{ openedAt, typed }, change] = useSheetForm(opening, () => ({
    openedAt: Date.now(),
    typed: null as RewardRow[] | null,
  }));
  // The time in the key makes each opening load them again: a save replaces all stored rewards, so old
  // ones would undo a colleague's changes.
  const stored = useRecord(['admin', 'rewards', code, openedAt], () => calls.rewards(code!), {
    enabled: code !== undefined,
  });
  const rows = typed ?? (stored.data ?? []).map(rowOfReward);
  const setRows = (next: RewardRow[]) => change({ typed: next });
  const isRead = code === undefined || stored.answer !== undefined;
  return {
    rows,
    isTyped: typed !== null,
    state: isRead ? 'ready' : stored.failure ? 'unread' : 'loading',
    add: () => setRows([...rows, { badge: '', xp: '0' }]),
    remove: (index: number) => setRows(rows.filter((_, other) => other !== index)),
    update: (index: number, changes: Partial<RewardRow>) =>
      setRows(rows.map((row, other) => (other === index ? { ...row, ...changes } : row))),
  };
}

export type Rewards = ReturnType<typeof useRewards>;
