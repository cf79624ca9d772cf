import { Pressable, ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { InventoryScanSession } from '../../../api/retroactive';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { Input } from '../../../components/inputs/Input';
import { a11yBtn } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { ScanList } from './ScanList';
import { ScannerArea } from './ScannerArea';
import { ScanSettings } from './ScanSettings';
import { SessionHeader } from './SessionHeader';
import type { Inventory } from './useInventory';
import type { Scans } from './useScans';

interface Props {
  session: InventoryScanSession;
  inventory: Inventory;
  scans: Scans;
  onBack: () => void;
}

/** One book after another before the camera. */
export function SessionView({ session, inventory, scans, onBack }: Props) {
  const { bottom } = useSafeAreaInsets();
  const { isBusy, finalize, askToAbandon } = inventory;
  return (
    <>
      <SessionHeader session={session} isBusy={isBusy} onBack={onBack} onFinalize={finalize} />
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.page, { paddingBottom: Spacing.sm + bottom }]}
      >
        <ScanSettings {...scans} />
        <ScannerArea session={session} isBusy={isBusy} onRead={scans.onRead} />
        <View style={styles.lower}>
          <View style={styles.typed}>
            <Input
              placeholder="Saisie manuelle ISBN"
              keyboardType="number-pad"
              value={scans.typed}
              onChangeText={scans.setTyped}
              onSubmitEditing={scans.addTyped}
              submitBehavior="submit"
              style={styles.field}
            />
            <GoldButton
              label="+ Ajouter"
              accessibilityLabel="Ajouter le ISBN saisi manuellement"
              loading={isBusy}
              onPress={scans.addTyped}
              style={styles.add}
            />
          </View>
          <ScanList recent={scans.recent} items={session.items} onForget={scans.forget} />
          <Pressable
            {...a11yBtn('Abandonner la session')}
            onPress={askToAbandon}
            style={({ pressed }) => [styles.abandon, pressed && styles.pressed]}
          >
            <Icon name="x-circle" size={16} color={Colors.red} />
            <Text style={styles.abandonText}>Abandonner la session</Text>
          </Pressable>
        </View>
      </ScrollView>
    </>
  );
}

const styles = themedStyles(() => ({
  page: { flexGrow: 1 },
  lower: { gap: Spacing.sm, paddingTop: Spacing.sm, paddingHorizontal: Spacing.md },
  typed: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  field: { flex: 1, marginBottom: 0 },
  add: { minWidth: 104 },
  abandon: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 44,
  },
  pressed: { opacity: 0.7 },
  abandonText: { color: Colors.red, fontFamily: Typography.sansMedium, fontSize: 14 },
}));
