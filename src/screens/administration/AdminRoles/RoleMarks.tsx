import { View } from 'react-native';

import { StatusBadge } from '../../../components/notices/StatusBadge';
import { themedStyles } from '../../../theme/themedStyles';
import type { RoleMark } from './memberRoles';

export const RoleMarks = ({ marks }: { marks: RoleMark[] }) => (
  <View style={styles.marks}>
    {marks.map(({ label, spoken, icon, tone }) => (
      <StatusBadge key={label} label={label} spoken={spoken} icon={icon} variant={tone} />
    ))}
  </View>
);

const styles = themedStyles(() => ({
  marks: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginTop: 4 },
}));
