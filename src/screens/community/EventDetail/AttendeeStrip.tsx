import { View } from 'react-native';

import type { Event } from '../../../api/events';
import { SidewaysRow } from '../../../components/lists/SidewaysRow';
import { Avatar } from '../../../components/members/Avatar';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { OneLineText } from '../../../platform/views/OneLineText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';

interface Props {
  event: Event;
  onOpenProfile: (uuid: string) => void;
}

export function AttendeeStrip({ event, onOpenProfile }: Props) {
  const { attendees = [], attendee_count: count } = event;
  if (attendees.length === 0) return null;
  return (
    <View style={layout.stack}>
      <SectionTitle>{`Participants (${count ?? attendees.length})`}</SectionTitle>
      <SidewaysRow>
        {attendees.map(({ uuid, name, avatar_url: picture }, index) => (
          <View key={uuid ?? index} style={styles.person}>
            <Avatar
              uri={picture}
              name={name}
              size={36}
              onPress={uuid ? () => onOpenProfile(uuid) : undefined}
            />
            <OneLineText maxFontSizeMultiplier={1.4} style={[texts.fine, styles.name]}>
              {name?.trim().split(/\s+/)[0]}
            </OneLineText>
          </View>
        ))}
      </SidewaysRow>
    </View>
  );
}

const styles = themedStyles(() => ({
  person: { width: 60, alignItems: 'center', gap: 4 },
  name: { maxWidth: '100%' },
}));
