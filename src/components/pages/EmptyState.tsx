import { Text, View } from 'react-native';

import type { IconName } from '../../theme/iconName';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { frenchSpacing } from '../../utils/frenchSpacing';
import { OutlineButton } from '../buttons/OutlineButton';
import { Icon } from '../icons/Icon';

interface Props {
  icon?: IconName;
  title: string;
  subtitle?: string;
  action?: () => unknown;
  actionLabel?: string;
}

export function EmptyState({ icon = 'inbox', title, subtitle, action, actionLabel }: Props) {
  return (
    <View style={styles.block}>
      <View
        accessible
        role="group"
        accessibilityLabel={subtitle ? `${title.replace(/\.$/, '')}. ${subtitle}` : title}
        style={styles.notice}
      >
        <View style={styles.circle}>
          <Icon name={icon} size={36} color={Colors.gold} />
        </View>
        <Text style={styles.title}>{frenchSpacing(title)}</Text>
        {subtitle ? <Text style={styles.subtitle}>{frenchSpacing(subtitle)}</Text> : null}
      </View>
      {action && actionLabel ? <OutlineButton label={actionLabel} onPress={action} /> : null}
    </View>
  );
}

const styles = themedStyles(() => ({
  block: { alignItems: 'center', gap: Spacing.md, padding: Spacing.lg },
  notice: { alignItems: 'center', gap: Spacing.sm },
  circle: {
    width: 96,
    height: 96,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
  title: {
    color: Colors.text,
    fontFamily: Typography.sansBold,
    fontSize: 16,
    textAlign: 'center',
  },
  subtitle: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 19,
    textAlign: 'center',
  },
}));
