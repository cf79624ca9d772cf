import { Text, View } from 'react-native';

import type { NotificationData } from '../../../api/notifications';
import { Avatar } from '../../../components/members/Avatar';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../theme/tokens';

const SIZE = 36;
const MOST = 3;

interface Props {
  actors: NonNullable<NotificationData['actors']>;
  total: number;
}

/** The first members of several, and how many there are besides. */
export function AvatarStack({ actors, total }: Props) {
  const shown = actors.slice(0, MOST);
  const others = total - shown.length;
  return (
    <View style={styles.stack}>
      {shown.map(({ uuid, name, avatar }, place) => (
        <View key={uuid ?? place} style={[styles.ring, place > 0 && styles.next, { zIndex: MOST - place }]}>
          <Avatar uri={avatar} name={name} userUuid={uuid} size={SIZE} />
        </View>
      ))}
      {others > 0 && (
        <View style={[styles.ring, styles.next]}>
          <View style={styles.others}>
            <Text allowFontScaling={false} style={styles.count}>
              +{others}
            </Text>
          </View>
        </View>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  stack: { flexDirection: 'row', alignItems: 'center' },
  ring: {
    margin: -2,
    borderWidth: 2,
    borderColor: Colors.bgCard,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
  },
  next: { marginLeft: -12 },
  others: {
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
  count: { color: Colors.gold, fontFamily: Typography.sansBold, fontSize: 12 },
}));
