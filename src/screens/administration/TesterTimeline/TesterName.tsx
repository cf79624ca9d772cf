import { View } from 'react-native';

import { StatusBadge } from '../../../components/notices/StatusBadge';
import { ShortText } from '../../../components/texts/ShortText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { roleTag } from './eventLooks';

export function TesterName({ name, role }: { name?: string | null; role?: string | null }) {
  const { label, tone } = roleTag(role);
  return (
    <View style={styles.line}>
      <ShortText lines={1} style={[texts.strong, layout.shrink]}>
        {name}
      </ShortText>
      <StatusBadge label={label} variant={tone} />
    </View>
  );
}

const styles = themedStyles(() => ({
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: Spacing.sm,
    rowGap: 2,
  },
}));
