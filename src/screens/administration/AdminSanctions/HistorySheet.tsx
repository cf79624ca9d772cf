import { Text, View } from 'react-native';

import type { SanctionHistory } from '../../../api/adminMembers';
import { Icon } from '../../../components/icons/Icon';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { useLastKnown } from '../../../hooks/useLastKnown';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { numericDate } from '../../../utils/dates';

interface Props {
  history: SanctionHistory | null;
  onClose: () => void;
}

export function HistorySheet({ history, onClose }: Props) {
  const { user, sanctions = [] } = useLastKnown(history) ?? {};
  return (
    <BottomSheet
      visible={history !== null}
      title={`Historique — ${user?.name ?? ''}`}
      closeLabel="Fermer l'historique"
      maxHeight="80%"
      onClose={onClose}
      bodyStyle={{ gap: Spacing.sm, paddingTop: Spacing.md }}
    >
      {sanctions.length === 0 && <Text style={texts.muted}>Aucune sanction enregistrée.</Text>}
      {sanctions.map((sanction) => (
        <Entry key={sanction.id} sanction={sanction} />
      ))}
    </BottomSheet>
  );
}

function Entry({ sanction }: { sanction: SanctionHistory['sanctions'][number] }) {
  const { type, reason, duration_days: days, admin_name, created_at } = sanction;
  const isSuspension = type === 'suspension';
  const color = isSuspension ? Colors.red : Colors.green;
  return (
    <View style={[styles.entry, !isSuspension && styles.reactivation]}>
      <Icon name={isSuspension ? 'user-x' : 'user-check'} size={18} color={color} />
      <View style={layout.lines}>
        <Text style={[texts.strong, { color }]}>
          {isSuspension ? 'Suspension' : 'Réactivation'}
        </Text>
        {reason ? <Text style={texts.medium}>{reason}</Text> : null}
        {days ? <Text style={texts.small}>{`Durée : ${days} jours`}</Text> : null}
        <Text style={texts.fine}>{`Par ${admin_name ?? ''} · ${numericDate(created_at)}`}</Text>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  entry: {
    flexDirection: 'row',
    gap: 10,
    padding: 12,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
  },
  reactivation: { backgroundColor: Colors.greenBg },
}));
