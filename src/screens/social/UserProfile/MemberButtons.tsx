import { useNavigation } from '@react-navigation/native';
import type { ViewStyle } from 'react-native';

import { Button, type ButtonProps } from '../../../components/buttons/Button';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';

interface Step extends Pick<ButtonProps, 'label' | 'icon' | 'endIcon' | 'look' | 'onPress'> {
  style?: ViewStyle;
}

interface FriendshipProps {
  status: string;
  isChanging: boolean;
  onRequest: () => unknown;
  onWithdraw: () => unknown;
  onRemove: () => unknown;
}

export function FriendshipButton({
  status,
  isChanging,
  onRequest,
  onWithdraw,
  onRemove,
}: FriendshipProps) {
  const navigation = useNavigation();
  const steps = new Map<string, Step>([
    ['none', { label: 'Ajouter en ami', icon: 'user-plus', look: 'tinted', onPress: onRequest }],
    [
      'pending_sent',
      {
        label: 'Demande envoyée',
        icon: 'clock',
        endIcon: 'x',
        look: 'outline',
        onPress: onWithdraw,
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
    ['accepted', { label: 'Ami', icon: 'check', look: 'done', onPress: onRemove }],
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

interface FollowProps {
  isFollowing: boolean;
  isChanging: boolean;
  onChange: (isFollowing: boolean) => unknown;
}

export function FollowButton({ isFollowing, isChanging, onChange }: FollowProps) {
  return (
    <Button
      key={String(isFollowing)}
      {...(isFollowing
        ? { look: 'outline', icon: 'user-check', label: 'Suivi' }
        : { look: 'gold', icon: 'user-plus', label: 'Suivre' })}
      {...(isChanging && { icon: undefined, label: '…' })}
      accessibilityLabel={isFollowing ? 'Ne plus suivre ce contributeur' : 'Suivre ce contributeur'}
      disabled={isChanging}
      onPress={() => onChange(!isFollowing)}
      style={[styles.follow, isFollowing && styles.following]}
    />
  );
}

const styles = themedStyles(() => ({
  wide: { alignSelf: 'stretch' },
  sent: { borderColor: Colors.borderFaint, backgroundColor: Colors.bgCard, opacity: 0.7 },
  busy: { opacity: 0.5 },
  follow: { minWidth: 140 },
  following: { borderColor: Colors.gold, backgroundColor: Colors.bgCard },
}));
