import { View } from 'react-native';

import { Avatar } from '../../../components/members/Avatar';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';

const OVERLAP = 8;

interface Props {
  members: { uuid: string; name: string; avatar?: string | null }[];
  size: number;
}

/** Members side by side, each a little under the one before. */
export const AvatarStack = ({ members, size }: Props) => (
  <View style={styles.row}>
    {members.map(({ uuid, name, avatar }, index) => (
      <View
        key={uuid}
        style={[styles.ring, { zIndex: members.length - index }, index > 0 && styles.under]}
      >
        <Avatar uri={avatar} name={name} size={size} userUuid={uuid} />
      </View>
    ))}
  </View>
);

const styles = themedStyles(() => ({
  row: { flexDirection: 'row' },
  ring: {
    borderWidth: 2,
    borderColor: Colors.bgCard,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
  },
  under: { marginLeft: -OVERLAP },
}));
