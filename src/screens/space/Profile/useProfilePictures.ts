import { accountPictures } from '../../../api/accountPictures';
import type { ApiResponse } from '../../../api/client/api';
import { attempt } from '../../../api/client/attempt';
import { useCutPicture } from '../../../components/pictures/useCutPicture';
import { useToast } from '../../../feedback/useToast';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { useSend } from '../../../hooks/useSend';
import { askForGallery, pickPicture } from '../../../platform/device/pictures';
import { useAuth } from '../../../session/AuthProvider';

const KINDS = {
  avatar: {
    quality: 0.8,
    upload: accountPictures.changeAvatar,
    done: 'Photo mise à jour',
    refusal: 'Erreur upload',
    failure: 'Erreur upload',
  },
  cover: {
    quality: 0.85,
    upload: accountPictures.changeCover,
    done: 'Bannière mise à jour',
    refusal: 'Impossible de mettre à jour la bannière',
    failure: 'Erreur upload bannière',
  },
};

export function useProfilePictures() {
  const { refreshUser } = useAuth();
  const { showToast } = useToast();
  const { isOffline } = useOfflineDisabled();
  const { send, isBusy } = useSend();
  const banner = useCutPicture(3, 1);

  const change = async (kind: keyof typeof KINDS) => {
    if (isOffline) return;
    const { quality, upload, done, refusal, failure } = KINDS[kind];
    if (!(await askForGallery())) {
      showToast('Accès à la galerie refusé', 'error');
      return;
    }
    const picking =
      kind === 'cover' ? banner.pick(pickPicture, quality) : pickPicture({ crop: [1, 1], quality });
    const picture = await picking.catch(() => void showToast('Photo indisponible', 'error'));
    if (!picture) return;
    const deliver = async (): Promise<ApiResponse> => {
      const answer = await upload(picture);
      // The new picture is on the page before a toast says so.
      if (answer.success) await attempt(refreshUser);
      return answer;
    };
    await send(deliver, {
      key: kind,
      done,
      refusal,
      failure: (error) => (error as Error).message || failure,
    });
  };

  return {
    bannerCutter: banner.cutter,
    isOffline,
    isAvatarOnItsWay: isBusy('avatar'),
    isCoverOnItsWay: isBusy('cover'),
    changeAvatar: () => change('avatar'),
    changeCover: () => change('cover'),
  };
}
