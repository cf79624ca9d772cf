import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { ReadingBuddy } from '../../../api/home';
import { CoverImage } from '../../../components/book/CoverImage';
import { Button } from '../../../components/buttons/Button';
import { Card } from '../../../components/lists/Card';
import { Avatar } from '../../../components/members/Avatar';
import { ShortText } from '../../../components/texts/ShortText';
import { useToast } from '../../../feedback/useToast';
import { openConversationSafely } from '../../../hooks/conversations';
import { useBusy } from '../../../hooks/useBusy';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { SectionHead } from './SectionHead';

export function ReadingBuddyCard({ buddy }: { buddy?: ReadingBuddy | null }) {
  const navigation = useNavigation();
  const { showToast } = useToast();
  const [isOpening, run] = useBusy();
  if (!buddy?.user_uuid) return null;
  const { user_uuid: uuid, suggestion } = buddy;
  const name = buddy.user_name?.trim() || 'Un lecteur';
  const firstName = buddy.user_name?.trim().split(' ')[0];
  const write = () =>
    openConversationSafely(navigation, uuid, buddy.user_name ?? '', showToast, {
      bookUuid: suggestion?.uuid,
    });
  return (
    <Card style={styles.card}>
      <SectionHead icon="users" title="Binôme de la semaine" />
      <View style={styles.row}>
        <Avatar uri={buddy.user_avatar} name={name} size={48} userUuid={uuid} />
        <View style={layout.fill}>
          <Text style={texts.strong}>{name}</Text>
          {suggestion ? (
            <ShortText lines={2} style={texts.small}>
              A lu «{'\u00a0'}
              <Text style={texts.italic}>{suggestion.title}</Text>
              {'\u00a0'}» — pourquoi pas vous ?
            </ShortText>
          ) : (
            <Text style={texts.small}>Partagez vos goûts de lecture.</Text>
          )}
        </View>
        {suggestion ? (
          <CoverImage
            cover={suggestion}
            accessibilityLabel={`Couverture de ${suggestion.title || 'livre'}`}
            iconSize={16}
            style={styles.cover}
          />
        ) : null}
      </View>
      <Button
        icon="message-circle"
        label={firstName ? `Écrire à ${firstName}` : 'Écrire un message'}
        accessibilityLabel={firstName ? `Écrire à ${name}` : undefined}
        loading={isOpening}
        onPress={() => run(write)}
      />
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12, marginBottom: 0, borderColor: Colors.goldBorder },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  cover: { width: 44, height: 64, borderRadius: Radius.sm },
}));
