import type { ViewStyle } from 'react-native';

import { isSet } from '../../../api/auth';
import type { PublicProfile } from '../../../api/members';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { Button, type ButtonProps } from '../../../components/buttons/Button';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import type { Profile } from './useProfile';

interface Step extends Pick<ButtonProps, 'label' | 'icon' | 'look' | 'onPress'> {
  style?: ViewStyle;
}

/** The next step between two members. */
export function FriendshipButton({ member }: { member: Profile }) {
  const navigation = useAppNavigation();
  const { status, isChanging, askForFriendship, withdrawRequest, askToRemove } = member;
  const steps = new Map<string, Step>([
    ['none', { label: 'Ajouter en ami', icon: 'user-plus', look: 'tinted', onPress: askForFriendship }],
    [
      'pending_sent',
      {
        label: 'Demande envoyée',
        icon: 'clock',
        look: 'outline',
        onPress: withdrawRequest,
        style: styles.sent,
      },
    ],
    [
      'pending_received',
      {
        label: 'Répondre à la demande',
        icon: 'users',
        look: 'tinted',
        onPress: () => navigation.navigate('Friends'),
      },
    ],
    ['accepted', { label: 'Ami', icon: 'check', look: 'done', onPress: askToRemove }],
  ]);
  const step = steps.get(status);
  if (!step) return null;
  return (
    <Button
      // A button of its own: the second half of a double tap must not undo the first.
      key={status}
      {...step}
      loading={isChanging}
      style={[styles.wide, step.style, isChanging && styles.busy]}
    />
  );
}

/** Members read what those write whom they follow. */
export function FollowButton({ member, profile }: { member: Profile; profile: PublicProfile }) {
  const { isFollowChanging, follow } = member;
  if (!isSet(profile.is_contributor)) return null;
  const isFollowing = isSet(profile.is_following);
  return (
    <Button
      key={String(isFollowing)}
      {...(isFollowing
        ? { look: 'outline', icon: 'user-check', label: 'Suivi' }
        : { look: 'gold', icon: 'user-plus', label: 'Suivre' })}
      {...(isFollowChanging && { icon: undefined, label: '…' })}
      accessibilityLabel={isFollowing ? 'Ne plus suivre ce contributeur' : 'Suivre ce contributeur'}
      disabled={isFollowChanging}
      onPress={() => follow(!isFollowing)}
      style={[styles.follow, isFollowing && styles.following]}
    />
  );
}

const styles = themedStyles(() => ({
  wide: { alignSelf: 'stretch' },
  sent: { borderColor: Colors.borderFaint, backgroundColor: Colors.bgCard, opacity: 0.7 },
  busy: { opacity: 0.5 },
  // The same while it says "…".
  follow: { minWidth: 140 },
  following: { borderColor: Colors.gold, backgroundColor: Colors.bgCard },
}));
