import { useState, type ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { Avatar } from '../../../components/members/Avatar';
import { WholeWords } from '../../../components/texts/WholeWords';
import { OneLineText } from '../../../platform/views/OneLineText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';

interface Props {
  member: { uuid: string; name: string; avatar_url?: string | null };
  line?: string | null;
  rating?: string | null;
  note?: string;
  isCompact?: boolean;
  onOpen?: () => void;
  children: ReactNode;
}

export function MemberCard({ member, line, rating, note, isCompact, onOpen, children }: Props) {
  const [isPressed, setPressed] = useState(false);
  const { uuid, name, avatar_url } = member;
  const content = (
    <>
      <Avatar uri={avatar_url} name={name} size={isCompact ? 36 : 44} userUuid={uuid} />
      <View style={layout.lines}>
        {isCompact ? (
          <OneLineText style={texts.medium}>{name}</OneLineText>
        ) : (
          <WholeWords style={texts.strong}>{name}</WholeWords>
        )}
        {line ? <Text style={isCompact ? texts.fine : texts.small}>{line}</Text> : null}
        {rating ? (
          <View style={styles.rating}>
            <Icon name="star" size={12} color={Colors.gold} fill={Colors.gold} />
            <Text style={[texts.fine, texts.accent]}>{rating}</Text>
          </View>
        ) : null}
        {note ? <Text style={texts.fine}>{note}</Text> : null}
      </View>
    </>
  );
  return (
    <View style={[styles.card, isPressed && styles.pressed]}>
      {onOpen ? (
        <Touch
          label={[name, line, rating && `★${rating}`].filter(Boolean).join(', ')}
          onPress={onOpen}
          onPressIn={() => setPressed(true)}
          onPressOut={() => setPressed(false)}
          pressedStyle={{}}
          style={[styles.member, isCompact && styles.compact]}
        >
          {content}
        </Touch>
      ) : (
        <View style={styles.member}>{content}</View>
      )}
      <View style={styles.actions}>{children}</View>
    </View>
  );
}

export const FriendSkeletonCard = () => (
  <Card style={styles.skeleton}>
    <SkeletonBlock width={44} height={44} borderRadius={22} />
    <View style={styles.lines}>
      <SkeletonBlock width="60%" height={15} />
      <SkeletonBlock width="45%" height={12} />
      <View style={styles.rating}>
        <SkeletonBlock width={12} height={12} borderRadius={6} />
        <SkeletonBlock width={28} height={11} />
      </View>
    </View>
    <SkeletonBlock width={44} height={44} borderRadius={22} />
  </Card>
);

const styles = themedStyles(() => ({
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  pressed: { opacity: 0.92, transform: [{ scale: 0.985 }] },
  member: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 180,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
  },
  compact: { paddingVertical: 8 },
  rating: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  actions: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingRight: 12 },
  skeleton: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  lines: { flex: 1, gap: 7 },
}));
