import { Text, View } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';

interface Props {
  label: string;
  available?: boolean;
}

export function Badge({ label, available = false }: Props) {
  return (
    <View accessible accessibilityLabel={label} style={[styles.pill, available && styles.available]}>
      <Text style={[styles.label, available && styles.availableLabel]}>{label}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  pill: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    paddingHorizontal: 10,
    paddingVertical: Spacing.xs,
    borderWidth: 1,
    borderRadius: Radius.full,
    borderColor: Colors.redBorder,
    backgroundColor: Colors.redBg,
  },
  available: { borderColor: Colors.greenBorder, backgroundColor: Colors.greenBg },
  label: {
    color: Colors.red,
    fontFamily: Typography.sansBold,
    fontSize: 13,
    textAlign: 'center',
  },
  availableLabel: { color: Colors.green },
}));
