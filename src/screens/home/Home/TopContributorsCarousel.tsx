import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { MemberSummary } from '../../../api/members';
import { Touch } from '../../../components/buttons/Touch';
import { SidewaysRow } from '../../../components/lists/SidewaysRow';
import { Avatar } from '../../../components/members/Avatar';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yHidden } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { frame, Spacing } from '../../../theme/tokens';
import { RankBadge } from './RankBadge';
import { SectionHead } from './SectionHead';

type Contributor = MemberSummary & { avatar?: string | null };

export function TopContributorsCarousel({ contributors }: { contributors: Contributor[] }) {
  const navigation = useNavigation();
  if (contributors.length === 0) return null;
  return (
    <View style={layout.stack}>
      <SectionHead icon="trophy" title="Contributeurs de la semaine" />
      <SidewaysRow style={styles.row}>
        {contributors.map((member, index) => (
          <Touch
            key={member.uuid}
            label={`Voir le profil de ${member.name}, ${index + 1}${index === 0 ? 'er' : 'e'} contributeur`}
            onPress={() => navigation.navigate('UserProfile', { userUuid: member.uuid })}
            style={styles.card}
          >
            <View {...a11yHidden} style={styles.shown}>
              <Avatar
                uri={member.avatar_url ?? member.avatar}
                name={member.name}
                size={68}
                userUuid={member.uuid}
              />
              <ShortText lines={1} style={texts.small}>
                {member.name}
              </ShortText>
              {member.contribution_score === undefined ? null : (
                <Text style={[texts.fine, texts.accent]}>{member.contribution_score} pts</Text>
              )}
            </View>
            <RankBadge rank={index + 1} />
          </Touch>
        ))}
      </SidewaysRow>
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { paddingTop: Spacing.sm },
  card: {
    width: 96,
    padding: Spacing.sm,
    ...frame(),
  },
  shown: { alignItems: 'center', gap: Spacing.xs },
}));
