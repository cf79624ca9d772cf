import type { ApiResponse } from '../../../api/client/api';
import { follows, friends, type FriendshipStatus } from '../../../api/friends';
import { members, type PublicProfile } from '../../../api/members';
import { reviews, type Review } from '../../../api/reviews';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/useToast';
import { useLastKnown } from '../../../hooks/useLastKnown';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { useAuth } from '../../../session/AuthProvider';

interface ProfileAnswer {
  profile: PublicProfile;
  reviews: Review[];
  status?: FriendshipStatus['status'];
}

const TEXTS = { failure: () => 'Erreur réseau' };

/** Waits for all answers: otherwise "Ajouter en ami" would show for a moment on a friend's profile. */
async function loadProfile(uuid: string, isSelf: boolean): Promise<ApiResponse<ProfileAnswer>> {
  const [profile, latest, friendship] = await Promise.all([
    members.profile(uuid),
    reviews.list({ author: uuid, limit: 5 }),
    isSelf ? null : friends.status(uuid),
  ]);
  if (!profile.data) return Object.assign(profile, { success: false, data: undefined });
  const isHidden = profile.data.privacy_show_reading_history === false;
  return {
    success: true,
    data: {
      profile: profile.data,
      reviews: (latest.success && !isHidden && latest.data) || [],
      status: friendship?.success ? friendship.data?.status : undefined,
    },
  };
}

export function useProfile(uuid: string) {
  const { user } = useAuth();
  const { showToast } = useToast();
  const friendship = useSend();
  const following = useSend();
  const isSelf = uuid === user?.uuid;
  const page = useRecord(['profile', uuid], () => loadProfile(uuid, isSelf), {
    shows: ['friends', 'reviews', 'member', `members ${uuid}`],
    mayBeDeleted: true,
    refusal: 'Profil introuvable.',
  });
  const status = useLastKnown(page.data?.status) ?? 'none';

  const setStatus = (next: FriendshipStatus['status']) =>
    page.change((known) => ({ ...known, status: next }));

  const changeFriendship = async (
    change: () => Promise<ApiResponse>,
    next: FriendshipStatus['status'],
  ) => {
    const answer = await friendship.send(change, TEXTS);
    if (answer) setStatus(next);
    return answer;
  };
  const tell = (answer: ApiResponse | null, done: string) => {
    if (answer) showToast(answer.message || done);
  };

  const follow = async (isWanted: boolean) => {
    const change = () => (isWanted ? follows.add(uuid) : follows.remove(uuid));
    if (!(await following.send(change, TEXTS))) return;
    page.change(({ profile, ...known }) => ({
      ...known,
      profile: {
        ...profile,
        is_following: isWanted,
        followers_count: Math.max(0, (profile.followers_count ?? 0) + (isWanted ? 1 : -1)),
      },
    }));
    if (isWanted) showToast('Vous suivez maintenant ce contributeur');
    else showToast('Vous ne suivez plus ce contributeur', 'info');
  };

  return {
    profile: page.data?.profile,
    reviews: page.data?.reviews ?? [],
    status: isSelf ? ('self' as const) : status,
    record: page,
    isRefreshing: page.isRefreshing,
    refresh: page.refresh,

    isChanging: friendship.isBusy(),
    askForFriendship: async () =>
      tell(
        await changeFriendship(() => friends.request(uuid), 'pending_sent'),
        "Demande d'ami envoyée.",
      ),
    withdrawRequest: async () =>
      tell(await changeFriendship(() => friends.remove(uuid), 'none'), 'Demande annulée.'),
    askToRemove: () =>
      ask('Retirer cet ami ?', '', {
        yes: 'Retirer',
        onYes: () => changeFriendship(() => friends.remove(uuid), 'none'),
        isDestructive: true,
        by: 'phone',
      }),

    isFollowChanging: following.isBusy(),
    follow,
  };
}
