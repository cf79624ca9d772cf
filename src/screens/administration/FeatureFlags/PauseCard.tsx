import { useState } from 'react';
import { View } from 'react-native';

import { attempt } from '../../../api/client/attempt';
import { configuration } from '../../../api/configuration';
import { Input } from '../../../components/inputs/Input';
import { SwitchRow } from '../../../components/inputs/SwitchRow';
import { Notice } from '../../../components/notices/Notice';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';
import { useFeatureFlags } from '../../../session/FeatureFlagsProvider';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { usePauseStatus } from '../shared/usePauseStatus';

const SWITCH = 'borrows_paused';

export function PauseCard() {
  const { isEnabled, refresh } = useFeatureFlags();
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [reason, setReason] = useState('');
  const status = usePauseStatus();
  const { reason: currentReason, updatedByName } = status.data ?? {};
  const paused = status.data?.paused || isEnabled(SWITCH);

  const resume = async () => {
    const turnOff = () => configuration.switchFlag(SWITCH, false);
    if (status.data && !status.data.paused) return turnOff();
    const answer = await configuration.resume();
    // The service may keep the switch, which members' phones read, apart from the pause.
    if (answer.success && isEnabled(SWITCH)) await attempt(turnOff);
    return answer;
  };
  const change = async (isPaused: boolean) => {
    const newReason = isPaused ? reason.trim() : '';
    const answer = await send(() =>
      // After a failure too: when only the answer was lost, the service has made the change.
      (isPaused ? configuration.pause(newReason) : resume()).finally(refresh),
    );
    if (!answer) return;
    status.change((known) => ({ ...known, paused: isPaused, reason: newReason }));
    setReason('');
    showToast(answer.message || (isPaused ? 'Emprunts en pause.' : 'Les emprunts ont repris.'));
  };

  return (
    <View style={styles.card}>
      <SwitchRow
        label="Emprunts en pause"
        hint="Activé, personne ne peut demander de nouveau livre."
        icon="pause"
        isOn={paused}
        // Before the state is known, a press could end a pause that a colleague has just begun.
        disabled={status.isLoading || isBusy()}
        onChange={(isOn) => void change(isOn)}
      />
      {paused ? (
        <Notice
          tone="warning"
          icon="alert-triangle"
          title={`En pause${updatedByName ? ` par ${updatedByName}` : ''}.`}
          text={currentReason && `Motif : ${currentReason}`}
        />
      ) : (
        <Input
          label="Motif (optionnel)"
          placeholder="Lu par les membres"
          value={reason}
          onChangeText={setReason}
          editable={!isBusy()}
          maxLength={200}
          style={layout.field}
        />
      )}
      {status.failure && <Notice tone="danger" text={status.failure} />}
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: 12,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
}));
