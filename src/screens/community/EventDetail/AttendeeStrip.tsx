import { ScrollView, View } from 'react-native';

import type { Event } from '../../../api/events';
import { Avatar } from '../../../components/members/Avatar';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { OneLineText } from '../../../platform/OneLineText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';

interface Props {
  event: Event;
  onOpenProfile: (uuid: string) => void;
}

export function AttendeeStrip({ event, onOpenProfile }: Props) {
  const { attendees = [], attendee_count: count = attendees.length } = event;
  if (attendees.length === 0) return null;
  return (
    <View style={layout.stack}>
      <SectionTitle>{`Participants (${count})`}</SectionTitle>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.strip}
        contentContainerStyle={styles.people}
      >
        {attendees.map(({ uuid, name, avatar_url: picture }, index) => (
          <View key={uuid ?? index} style={styles.person}>
            <Avatar
              uri={picture}
              name={name}
              size={36}
              onPress={uuid ? () => onOpenProfile(uuid) : undefined}
            />
            <OneLineText maxFontSizeMultiplier={1.4} style={[texts.fine, styles.name]}>
              {name.trim().split(/\s+/)[0]}
            </OneLineText>
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = themedStyles(() => ({
  // As wide as the screen, so that the next member peeks out at the edge.
  strip: { marginHorizontal: -Spacing.md },
  people: { gap: 12, paddingHorizontal: Spacing.md },
  person: { width: 60, alignItems: 'center', gap: 4 },
  name: { maxWidth: '100%' },
}));
