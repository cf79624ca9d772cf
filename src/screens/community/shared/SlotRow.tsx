import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import type { LivingBookSlot } from '../../../api/livingBooks';
import { Icon } from '../../../components/icons/Icon';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';

function slotHours({ time_start: start, time_end: end }: LivingBookSlot): string | null {
  if (!start && !end) return null;
  return (start || '—') + (end ? ` → ${end}` : '');
}

interface Props {
  slot: LivingBookSlot;
  children?: ReactNode;
}

export function SlotRow({ slot, children }: Props) {
  const hours = slotHours(slot);
  return (
    <View style={styles.row}>
      <Icon name="calendar" size={18} />
      <View style={layout.fill}>
        <Text style={texts.medium}>{slot.day || 'Créneau'}</Text>
        {hours && <Text style={texts.small}>{hours}</Text>}
      </View>
      {children}
    </View>
  );
}

const styles = themedStyles(() => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 44,
    paddingVertical: Spacing.xs,
  },
}));
