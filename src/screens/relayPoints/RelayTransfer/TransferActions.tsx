import { useNavigation } from '@react-navigation/native';
import { View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Spinner } from '../../../platform/views/Spinner';
import type { IconName } from '../../../theme/iconName';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import type { Batch } from './useRelayTransfer';

interface Step {
  icon: IconName;
  label: string;
  accessibilityLabel: (count: number) => string;
  mode: 'batch-send' | 'batch-receive' | 'scan-batch';
}

/** The receiver scans the sender's code, then the sender scans the receiver's. */
const STEPS = new Map<string, { incoming: Step; outgoing: Step }>([
  [
    'pending',
    {
      outgoing: {
        icon: 'qr-code',
        label: "Générer QR d'envoi",
        accessibilityLabel: (count) => `Générer le QR d’envoi du lot de ${count} livre(s)`,
        mode: 'batch-send',
      },
      incoming: {
        icon: 'scan-line',
        label: "Scanner le code d'envoi",
        accessibilityLabel: () => 'Scanner le code d’envoi du lot',
        mode: 'scan-batch',
      },
    },
  ],
  [
    'accepted',
    {
      incoming: {
        icon: 'qr-code',
        label: 'Générer QR de réception',
        accessibilityLabel: () => 'Générer le QR de réception du lot',
        mode: 'batch-receive',
      },
      outgoing: {
        icon: 'scan-line',
        label: 'Scanner le code de réception',
        accessibilityLabel: () => 'Scanner le code de réception du lot',
        mode: 'scan-batch',
      },
    },
  ],
]);

interface BatchProps {
  batch: Batch;
  depotId: number;
  isBusy: boolean;
  onCancel: () => void;
}

export function BatchActions({ batch, depotId, isBusy, onCancel }: BatchProps) {
  const navigation = useNavigation();
  const { uuid, status, item_count: count } = batch;
  const isIncoming = batch.to_depot_id === depotId;
  const step = STEPS.get(status)?.[isIncoming ? 'incoming' : 'outgoing'];
  if (!step) return null;
  return (
    <View style={layout.stack}>
      <Button
        size="card"
        icon={step.icon}
        label={step.label}
        accessibilityLabel={step.accessibilityLabel(count)}
        disabled={isBusy}
        onPress={() =>
          navigation.navigate('QRScan', {
            batchUuid: uuid,
            mode: step.mode,
          })
        }
      />
      {status === 'pending' && !isIncoming && (
        <Button
          size="card"
          look="dangerOutline"
          icon="x"
          label="Annuler ce lot"
          accessibilityLabel={`Annuler ce lot de ${count} livre(s)`}
          loading={isBusy}
          onPress={onCancel}
          style={styles.cancel}
        />
      )}
    </View>
  );
}

interface UnitProps {
  title: string;
  isBusy: boolean;
  onAccept: () => void;
  onRefuse: () => void;
}

export function UnitActions({ title, isBusy, onAccept, onRefuse }: UnitProps) {
  return (
    <View style={layout.columns}>
      <Button
        size="card"
        icon="check"
        label="Accepter"
        accessibilityLabel={`Accepter le transfert de « ${title} »`}
        disabled={isBusy}
        onPress={onAccept}
        style={layout.fill}
      />
      <Touch
        label={`Refuser le transfert de ${title}`}
        aria-busy={isBusy}
        disabled={isBusy}
        onPress={onRefuse}
        style={[layout.tap, styles.refuse]}
      >
        {isBusy ? <Spinner color={Colors.red} /> : <Icon name="x" size={18} color={Colors.red} />}
      </Touch>
    </View>
  );
}

const styles = themedStyles(() => ({
  cancel: { backgroundColor: Colors.redBg },
  refuse: { borderWidth: 1, borderColor: Colors.red, borderRadius: Radius.md },
}));
