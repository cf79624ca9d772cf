import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { CONDITIONS } from '../../../api/books';
import type { InventoryScanSession } from '../../../api/cataloguing';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { FieldScrollView } from '../../../components/pages/FieldScrollView';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { IsbnInput } from '../shared/IsbnInput';
import { ScanList } from './ScanList';
import { ScannerArea } from './ScannerArea';
import { SessionHeader } from './SessionHeader';
import type { Scans } from './useScans';

interface Props {
  session: InventoryScanSession;
  isBusy: boolean;
  scans: Scans;
  onFinalize: () => void;
  onAbandon: () => void;
}

export function SessionView({ session, isBusy, scans, onFinalize, onAbandon }: Props) {
  const { bottom } = useSafeAreaInsets();
  return (
    <>
      <SessionHeader session={session} isBusy={isBusy} onFinalize={onFinalize} />
      <FieldScrollView
        contentContainerStyle={[styles.page, { paddingBottom: Spacing.sm + bottom }]}
      >
        <ScanSettings {...scans} />
        <ScannerArea isBusy={isBusy} onRead={scans.onRead} />
        <View style={styles.lower}>
          <View style={layout.row}>
            <IsbnInput
              placeholder="Saisie manuelle ISBN"
              value={scans.typed}
              onChangeText={scans.setTyped}
              onSubmitEditing={scans.addTyped}
              submitBehavior="submit"
              style={styles.field}
            />
            <Button
              label="+ Ajouter"
              accessibilityLabel="Ajouter le ISBN saisi manuellement"
              loading={isBusy}
              onPress={scans.addTyped}
              style={styles.add}
            />
          </View>
          <ScanList recent={scans.recent} items={session.items ?? []} onForget={scans.forget} />
          <Touch
            label="Abandonner la session"
            disabled={isBusy}
            onPress={onAbandon}
            style={styles.abandon}
          >
            <Icon name="x-circle" size={16} color={Colors.red} />
            <Text style={[texts.medium, styles.abandonText]}>Abandonner la session</Text>
          </Touch>
        </View>
      </FieldScrollView>
    </>
  );
}

function ScanSettings({ condition, setCondition, copies, changeCopies }: Scans) {
  return (
    <View style={styles.settings}>
      <View style={layout.row}>
        <Text style={texts.small}>État actuel :</Text>
        <ChipGroup
          isRow
          isTitleHidden
          title="État actuel"
          options={CONDITIONS.map((each) => ({
            key: each,
            label: each,
            accessibilityLabel: `État du livre : ${each}`,
          }))}
          chosen={condition}
          onPress={setCondition}
          style={layout.fill}
          rowStyle={styles.chips}
        />
      </View>
      <View style={layout.row}>
        <Text style={texts.small}>Exemplaires par scan :</Text>
        <IconTouchable
          name="minus"
          size={18}
          accessibilityLabel="Diminuer exemplaires"
          onPress={() => changeCopies(-1)}
        />
        <Text style={[texts.strong, styles.copies]}>{copies}</Text>
        <IconTouchable
          name="plus"
          size={18}
          accessibilityLabel="Augmenter exemplaires"
          onPress={() => changeCopies(1)}
        />
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  page: { flexGrow: 1 },
  lower: { gap: Spacing.sm, paddingTop: Spacing.sm, paddingHorizontal: Spacing.md },
  field: { flex: 1, marginBottom: 0 },
  add: { minWidth: 104 },
  abandon: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 44,
  },
  abandonText: { color: Colors.red },
  settings: { paddingLeft: Spacing.md, paddingBottom: Spacing.xs },
  chips: { paddingRight: Spacing.md },
  copies: { minWidth: 28, fontSize: 17, textAlign: 'center' },
}));
