import { useToast } from '../feedback/useToast';
import {
  askForCamera,
  askForGallery,
  pickPicture,
  takePicture,
  type Picture,
} from '../platform/device/pictures';

export function useCoverPicker(onPicked: (picture: Picture) => unknown) {
  const { showToast } = useToast();

  const pick = async (ask: () => Promise<boolean>, refusal: string, open: typeof pickPicture) => {
    if (!(await ask())) {
      showToast(refusal, 'error');
      return;
    }
    const picture = await open({ crop: [2, 3], quality: 0.85 }).catch(
      () => void showToast('Couverture indisponible', 'error'),
    );
    if (picture) await onPicked(picture);
  };

  return {
    pickCoverFromCamera: () => pick(askForCamera, 'Accès caméra refusé', takePicture),
    pickCoverFromGallery: () => pick(askForGallery, 'Accès galerie refusé', pickPicture),
  };
}
