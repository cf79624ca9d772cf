import { Text, View } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../theme/tokens';

import { Avatar } from './Avatar';

interface Props {
  members: { uuid?: string; name: string; avatar?: string | null }[];
  size: number;
  overlap?: number;
  others?: number;
}

export function AvatarStack({ members, size, overlap = 8, others = 0 }: Props) {
  const next = { marginLeft: -overlap };
  return (
    <View style={styles.stack}>
      {members.map(({ uuid, name, avatar }, place) => (
        <View
          key={uuid ?? place}
          style={[styles.ring, { zIndex: members.length - place }, place > 0 && next]}
        >
          <Avatar uri={avatar} name={name} size={size} userUuid={uuid} />
        </View>
      ))}
      {others > 0 && (
        <View style={[styles.ring, next]}>
          <View style={[styles.others, { width: size, height: size }]}>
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
    borderWidth: 2,
    borderColor: Colors.bgCard,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
  },
  others: {
    alignItems: 'center',
    justifyContent: 'center',
    // The face before covers the left edge.
    paddingLeft: 9,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldCard,
  },
  count: { color: Colors.gold, fontFamily: Typography.sansBold, fontSize: 12 },
}));
