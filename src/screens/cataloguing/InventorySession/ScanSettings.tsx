import { ScrollView, Text, View } from 'react-native';

import { CONDITIONS } from '../../../api/books';
import { Chip } from '../../../components/inputs/Chip';
import { IconTouchable } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import type { Scans } from './useScans';

/** What holds for each of the next scans. */
export function ScanSettings({ condition, setCondition, copies, changeCopies }: Scans) {
  return (
    <View style={styles.settings}>
      <View style={styles.row}>
        <Text style={styles.label}>État actuel :</Text>
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          style={styles.room}
          contentContainerStyle={styles.chips}
        >
          {CONDITIONS.map((each) => (
            <Chip
              key={each}
              label={each}
              active={each === condition}
              accessibilityLabel={`État du livre : ${each}`}
              onPress={() => setCondition(each)}
            />
          ))}
        </ScrollView>
      </View>
      <View style={styles.row}>
        <Text style={styles.label}>Exemplaires par scan :</Text>
        <IconTouchable
          name="minus"
          size={18}
          accessibilityLabel="Diminuer exemplaires"
          onPress={() => changeCopies(-1)}
        />
        <Text style={styles.copies}>{copies}</Text>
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
  settings: { paddingLeft: Spacing.md, paddingBottom: Spacing.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  label: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13 },
  room: { flex: 1 },
  chips: { gap: Spacing.sm, paddingRight: Spacing.md },
  copies: {
    minWidth: 28,
    color: Colors.text,
    fontFamily: Typography.sansBold,
    fontSize: 17,
    textAlign: 'center',
  },
}));
