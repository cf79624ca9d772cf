import { Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';

interface Props {
  label: string;
  value: string;
  selectable?: boolean;
  valueStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

export const FactRow = ({ label, value, selectable, valueStyle, style }: Props) => (
  <View style={[styles.row, style]}>
    <Text style={[texts.small, styles.label]}>{label}</Text>
    <Text selectable={selectable} style={[texts.medium, styles.value, valueStyle]}>
      {value}
    </Text>
  </View>
);

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 },
  label: { flexGrow: 1 },
  value: { flexShrink: 1, minWidth: 0 },
}));
