import { useState } from 'react';
import { Text, View } from 'react-native';

import { adminMembers, type AdminMember } from '../../../api/adminMembers';
import type { ApiResponse } from '../../../api/client/api';
import { promiseBatch } from '../../../api/client/promiseBatch';
import { tellChanged } from '../../../api/client/reloads';
import { ProgressBar } from '../../../components/figures/ProgressBar';
import { CenteredDialog } from '../../../components/sheets/CenteredDialog';
import { useToast } from '../../../feedback/useToast';
import { useLastKnown } from '../../../hooks/useLastKnown';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';

interface Progress {
  processed: number;
  total: number;
}

export function useBulkDecision(onDecided: (uuid: string) => void, onEnd: () => void) {
  const { showToast } = useToast();
  const [progress, setProgress] = useState<Progress | null>(null);

  const run = async (
    members: readonly AdminMember[],
    decide: (uuid: string) => Promise<ApiResponse>,
    done: string,
  ) => {
    if (members.length === 0) return showToast('Aucun membre sélectionné', 'error');
    setProgress({ processed: 0, total: members.length });
    const { success, failures } = await promiseBatch(
      members,
      async ({ uuid }) => {
        const { success: isDone, message } = await decide(uuid);
        if (!isDone) throw new Error(message);
        onDecided(uuid);
      },
      5,
      (processed, total) => setProgress({ processed, total }),
    );
    setProgress(null);
    tellChanged('members');
    if (failures > 0) showToast(`${success} ${done}, ${failures} échec(s)`, 'error');
    else showToast(`${success} ${done}`);
    onEnd();
  };

  return {
    progress,
    approve: (members: readonly AdminMember[]) =>
      run(members, (uuid) => adminMembers.approve(uuid, true), 'approuvé(s)'),
    reject: (members: readonly AdminMember[], reason: string) =>
      run(members, (uuid) => adminMembers.reject(uuid, reason, true), 'rejeté(s)'),
  };
}

export function BatchProgress({ progress }: { progress: Progress | null }) {
  const { processed = 0, total = 0 } = useLastKnown(progress) ?? {};
  return (
    // Opens after the first member: iOS ignores a Modal that opens while the question before it is closing.
    <CenteredDialog visible={!!progress?.processed} locked label="Traitement en cours…">
      <View style={styles.card}>
        <Text style={texts.title}>Traitement en cours…</Text>
        <Text accessibilityLiveRegion="polite" style={texts.muted}>
          {`${processed}/${total} traités`}
        </Text>
        <ProgressBar percent={total > 0 ? (100 * processed) / total : 0} />
      </View>
    </CenteredDialog>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12, padding: Spacing.lg },
}));
