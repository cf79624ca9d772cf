import { View } from 'react-native';

import { ActionButton } from '../../../components/buttons/ActionButton';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import type { Relay } from './relay';
import { RelayFacts } from './RelayFacts';

interface Props {
  relay: Relay;
  bookTitle?: string | null;
  onPick?: (relay: Relay) => void;
}

export function AvailabilityRow({ relay, bookTitle, onPick }: Props) {
  const { t } = useLanguage();
  return (
    <View style={styles.card}>
      <RelayFacts relay={relay} kind={relay.kind === 'depot' ? 'depot' : 'member'} />
      {relay.returnable && (
        <ActionButton
          icon="map-pin"
          label={t('borrows.relay_avail_return_here')}
          endIcon="chevron-right"
          accessibilityLabel={`Rendre « ${bookTitle || 'le livre'} » au point relais ${relay.name}`}
          onPress={() => {
            void haptic('medium');
            onPick?.(relay);
          }}
        />
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: Spacing.sm,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bg,
  },
}));
