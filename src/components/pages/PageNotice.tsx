import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Spinner } from '../../platform/views/Spinner';
import type { IconName } from '../../theme/iconName';
import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing } from '../../theme/tokens';
import { frenchSpacing } from '../../utils/frenchSpacing';
import { Icon } from '../icons/Icon';

interface Props {
  isWaiting?: boolean;
  icon?: IconName;
  color?: string;
  title?: string;
  text?: string;
  children?: ReactNode;
}

/** For pages that show one record; lists have an `EmptyState`. */
export const PageNotice = ({ isWaiting, icon, color, title, text, children }: Props) => (
  <View accessible={isWaiting} style={styles.notice}>
    {isWaiting && <Spinner size="large" />}
    {icon && <Icon name={icon} size={48} color={color ?? Colors.textMuted} />}
    {title ? <Text style={[texts.title, texts.centred]}>{frenchSpacing(title)}</Text> : null}
    {text ? (
      <Text style={[texts.muted, texts.centred, color ? { color } : null]}>{text}</Text>
    ) : null}
    {children}
  </View>
);

const styles = themedStyles(() => ({
  notice: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.md,
    padding: Spacing.xl,
  },
}));
