import type { ReactNode } from 'react';
import { ActivityIndicator, Text, View } from 'react-native';

import { Icon, type IconName } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  /** Shows that something is on its way. */
  isWaiting?: boolean;
  icon?: IconName;
  color?: string;
  title?: string;
  text: string;
  /** What can be done about it. */
  children?: ReactNode;
}

/** Stands in the middle of a page that has nothing else to show. */
export function PageNotice({
  isWaiting = false,
  icon,
  color = Colors.textMuted,
  title,
  text,
  children,
}: Props) {
  return (
    <View style={styles.page}>
      {isWaiting && <ActivityIndicator size="large" color={Colors.gold} />}
      {icon && <Icon name={icon} size={48} color={color} />}
      {title ? <Text style={styles.title}>{title}</Text> : null}
      <Text style={styles.text}>{text}</Text>
      {children}
    </View>
  );
}

const styles = themedStyles(() => ({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.md,
    padding: Spacing.xl,
  },
  title: {
    color: Colors.text,
    fontFamily: Typography.serif,
    fontSize: 20,
    textAlign: 'center',
  },
  text: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 14,
    lineHeight: 21,
    textAlign: 'center',
  },
}));
