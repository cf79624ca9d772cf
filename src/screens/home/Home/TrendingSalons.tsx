import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { TrendingSalonMessage } from '../../../api/salons';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Avatar } from '../../../components/members/Avatar';
import { ShortText } from '../../../components/texts/ShortText';
import { useTimed } from '../../../hooks/useTimed';
import { a11yHdr, a11yHidden } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { timeAgo } from '../../../utils/timeAgo';
import { Beating } from './Beating';
import { NewRibbon } from './NewRibbon';

const PODIUM = 3;

export function TrendingSalons({ messages }: { messages: TrendingSalonMessage[] }) {
  const navigation = useNavigation();
  if (messages.length === 0) return null;
  return (
    <View style={layout.stack}>
      <View style={layout.row}>
        <Beating rhythm="trend">
          <Icon name="flame" size={18} color={Colors.danger} />
        </Beating>
        <Text {...a11yHdr(2)} style={[texts.heading, layout.fill]}>
          On en parle dans les salons...
        </Text>
      </View>
      <Text {...a11yHidden} style={texts.small}>
        Les messages qui font réagir en ce moment
      </Text>
      {messages.map((message, index) => (
        <Message key={message.message_uuid} message={message} place={index} />
      ))}
      <Button
        look="outline"
        icon="message-circle"
        endIcon="chevron-right"
        label="Voir tous les salons"
        accessibilityLabel="Voir tous les salons de discussion"
        onPress={() => {
          void haptic('light');
          navigation.navigate('Corvane');
        }}
      />
    </View>
  );
}

export function spokenMessage(message: TrendingSalonMessage, place: number): string {
  const number = place < PODIUM ? ` numéro ${place + 1}` : '';
  const author = message.author_name || 'Anonyme';
  const text = message.content?.slice(0, 120) ?? '';
  const counts = `${message.reaction_count ?? 0} réactions, ${message.reply_count ?? 0} réponses`;
  return `Message tendance${number} dans le salon ${message.salon_name ?? ''}. Message de ${author} : ${text}. ${counts}. Ouvrir le salon.`;
}

function Message({ message, place }: { message: TrendingSalonMessage; place: number }) {
  const navigation = useNavigation();
  const { salon_uuid: uuid, salon_name: name, salon_theme: theme, author_name: author } = message;
  const isFirst = place === 0;
  const ago = useTimed((now) => timeAgo(message.created_at, now, 'notification'));
  const score = (
    <View style={styles.score}>
      <Icon name="heart" size={12} />
      <Text style={[texts.fine, texts.accent]}>{message.reaction_count ?? 0}</Text>
      <Icon name="message-circle" size={12} />
      <Text style={[texts.fine, texts.accent]}>{message.reply_count ?? 0}</Text>
    </View>
  );
  return (
    <Touch
      label={spokenMessage(message, place)}
      onPress={() => {
        void haptic('light');
        navigation.navigate('CorvaneRoom', { uuid, ...(name && { name }) });
      }}
      style={[styles.card, isFirst && styles.first]}
    >
      <View {...a11yHidden} style={layout.stack}>
        <View style={layout.row}>
          {place < PODIUM && (
            <View style={[styles.rank, isFirst && styles.firstRank]}>
              {isFirst && <Icon name="flame" size={12} color={Colors.textInverse} />}
              <Text
                style={[
                  texts.fine,
                  texts.bold,
                  place === 1 && { color: Colors.text },
                  isFirst && { color: Colors.textInverse },
                ]}
              >
                #{place + 1}
              </Text>
            </View>
          )}
          <ShortText lines={1} style={[texts.small, layout.fill]}>
            <Text style={texts.accent}>{name || 'Salon'}</Text>
            {theme ? ` · ${theme}` : ''}
          </ShortText>
        </View>
        <Text numberOfLines={3} style={texts.medium}>
          {message.content}
        </Text>
        <View style={layout.row}>
          <Avatar uri={message.author_avatar} name={author || 'Anonyme'} size={20} />
          <ShortText lines={2} style={[texts.fine, layout.fill]}>
            {author || 'Anonyme'} · {ago}
          </ShortText>
          {isFirst ? <Beating rhythm="score">{score}</Beating> : score}
        </View>
      </View>
      <NewRibbon createdAt={message.created_at} />
    </Touch>
  );
}

const styles = themedStyles(() => ({
  card: {
    overflow: 'hidden',
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  first: { borderColor: Colors.gold },
  rank: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: Spacing.sm,
    paddingVertical: 2,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgInput,
  },
  firstRank: { backgroundColor: Colors.gold },
  score: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.sm,
    paddingVertical: 2,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
}));
