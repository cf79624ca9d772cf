import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { ConversationSummary } from '../../../api/messages';
import { Touch } from '../../../components/buttons/Touch';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { Avatar } from '../../../components/members/Avatar';
import { ShortText } from '../../../components/texts/ShortText';
import { useTimed } from '../../../hooks/useTimed';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { timeAgo } from '../../../utils/timeAgo';

function spoken({ user_name: name, last_message: last, unread }: ConversationSummary): string {
  const s = unread > 1 ? 's' : '';
  const news = unread > 0 ? `, ${unread} message${s} non lu${s}` : '';
  return `Conversation avec ${name}${news} — ${last ? last.slice(0, 60) : 'Aucun message'}`;
}

export function ConversationRow({ conversation }: { conversation: ConversationSummary }) {
  const navigation = useNavigation();
  const { user_uuid: userUuid, user_name: userName, last_at: lastAt, unread } = conversation;
  const ago = useTimed((now) => timeAgo(lastAt, now, 'conversation'));
  return (
    <Card style={styles.row}>
      <Avatar
        uri={conversation.user_avatar_url}
        name={userName}
        size={48}
        userUuid={userUuid}
        onPress={() => navigation.navigate('UserProfile', { userUuid })}
      />
      <Touch
        label={spoken(conversation)}
        hint="Ouvrir la conversation"
        onPress={() => navigation.navigate('Conversation', { userUuid, userName })}
        style={styles.words}
      >
        <View style={layout.lines}>
          <View style={layout.row}>
            <ShortText lines={1} style={[texts.strong, layout.fill]}>
              {userName}
            </ShortText>
            <Text style={texts.fine}>{ago}</Text>
          </View>
          <ShortText
            lines={1}
            style={[texts.small, unread > 0 && [texts.bold, { color: Colors.text }]]}
          >
            {conversation.last_message}
          </ShortText>
        </View>
        {unread > 0 && (
          <View style={styles.count}>
            <Text style={[texts.fine, texts.bold, { color: Colors.textInverse }]}>{unread}</Text>
          </View>
        )}
      </Touch>
    </Card>
  );
}

export const ConversationPlaceholder = () => (
  <Card style={styles.row}>
    <SkeletonBlock width={48} height={48} borderRadius={24} />
    <View style={[layout.fill, layout.stack]}>
      <SkeletonBlock width="50%" height={14} />
      <SkeletonBlock width="80%" height={12} />
    </View>
  </Card>
);

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  words: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, minHeight: 48 },
  count: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 20,
    height: 20,
    paddingHorizontal: 6,
    borderRadius: Radius.full,
    backgroundColor: Colors.gold,
  },
}));
