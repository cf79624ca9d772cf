import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { View } from 'react-native';

import type { MainStackParams } from '../../../app/navigation/params';
import { Button } from '../../../components/buttons/Button';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { Page } from '../../../components/pages/Page';
import { RecordPlaceholder } from '../../../components/pages/RecordPlaceholder';
import { ScrollPage } from '../../../components/pages/ScrollPage';
import { a11yHidden } from '../../../platform/a11y';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { LatestReviews } from './LatestReviews';
import { FollowButton, FriendshipButton } from './MemberButtons';
import { BadgeRow, ProfileCounters } from './ProfileFigures';
import { ProfileIdentity } from './ProfileIdentity';
import { useProfile } from './useProfile';

export function UserProfileScreen() {
  const { params } = useRoute<RouteProp<Partial<MainStackParams>, 'UserProfile'>>();
  return params?.userUuid ? <MemberPage userUuid={params.userUuid} /> : <Page />;
}

function MemberPage({ userUuid }: { userUuid: string }) {
  const navigation = useNavigation();
  const member = useProfile(userUuid);
  const { profile, status } = member;
  if (!profile) {
    return (
      <RecordPlaceholder title="Profil" record={member.record}>
        <ProfilePlaceholder />
      </RecordPlaceholder>
    );
  }

  const name = profile.display_name || profile.name;
  const isSelf = status === 'self';
  return (
    <ScrollPage title={name} right={false} records={[member]}>
      <View style={styles.hero}>
        <ProfileIdentity profile={profile} name={name} userUuid={userUuid} />
        {!isSelf && !!profile.is_contributor && (
          <FollowButton
            isFollowing={!!profile.is_following}
            isChanging={member.isFollowChanging}
            onChange={member.follow}
          />
        )}
        <ProfileCounters profile={profile} />
        <BadgeRow profile={profile} />
        <FriendshipButton
          status={status}
          isChanging={member.isChanging}
          onRequest={member.askForFriendship}
          onWithdraw={member.withdrawRequest}
          onRemove={member.askToRemove}
        />
        {!isSelf && (
          <Button
            icon="message-circle"
            label="Envoyer un message"
            accessibilityLabel={`Envoyer un message à ${name}`}
            onPress={() => navigation.navigate('Conversation', { userUuid, userName: name })}
            style={styles.wide}
          />
        )}
      </View>
      <LatestReviews reviews={member.reviews} />
    </ScrollPage>
  );
}

const ProfilePlaceholder = () => (
  <View {...a11yHidden} style={styles.placeholder}>
    <SkeletonBlock width={72} height={72} borderRadius={36} />
    <SkeletonBlock width="50%" height={20} />
    <SkeletonBlock width="35%" height={14} />
    <View style={layout.columns}>
      {[1, 2, 3, 4].map((place) => (
        <SkeletonBlock key={place} width={56} height={44} borderRadius={Radius.sm} />
      ))}
    </View>
    <SkeletonBlock width="70%" height={48} borderRadius={Radius.md} />
  </View>
);

const styles = themedStyles(() => ({
  hero: {
    alignItems: 'center',
    gap: Spacing.md,
    padding: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  wide: { alignSelf: 'stretch' },
  placeholder: {
    alignItems: 'center',
    gap: Spacing.md,
    padding: Spacing.xl,
    pointerEvents: 'none',
  },
}));
