import type { ReactNode } from 'react';
import { View } from 'react-native';

import { Button } from '../../../../components/buttons/Button';
import { Icon } from '../../../../components/icons/Icon';
import { SectionTitle } from '../../../../components/texts/SectionTitle';
import { MIN_TAP_SIZE } from '../../../../platform/a11y';
import type { IconName } from '../../../../theme/iconName';
import { layout } from '../../../../theme/texts';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing } from '../../../../theme/tokens';

interface Props {
  title: string;
  icon?: IconName;
  add?:
    { label: string; accessibilityLabel: string; onPress: () => void; disabled?: boolean } | false;
  children?: ReactNode;
}

export const PanelHeader = ({ title, icon, add, children }: Props) => (
  <View style={styles.row}>
    {icon && <Icon name={icon} size={18} color={Colors.gold} />}
    <SectionTitle style={layout.fill}>{title}</SectionTitle>
    {children}
    {add && <Button look="tinted" size="card" icon="plus" {...add} />}
  </View>
);

/** An archived salon still shows its buttons, disabled: the label says why. */
export const labelIn = (isArchived: boolean, label: string) =>
  isArchived ? `${label} (indisponible, salon archivé)` : label;

const styles = themedStyles(() => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: MIN_TAP_SIZE,
    marginBottom: 12,
  },
}));
