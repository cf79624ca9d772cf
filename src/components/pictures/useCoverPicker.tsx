/*
 * Lets a form pick a cover from the camera or the gallery: it asks for permission, has the picture
 * cut to two by three and hands it on. Refusals and failures end in a toast.
 */
import { useToast } from '../../feedback/useToast';
import {
  askForCamera,
  askForGallery,
  pickPicture,
  takePicture,
  type Picture,
} from '../../platform/device/pictures';
import { useCutPicture } from './useCutPicture';

export function useCoverPicker(onPicked: (picture: Picture) => unknown, field?: string) {
  const { showToast } = useToast();
  const { pick: pickAndCut, cutter } = useCutPicture(2, 3);

  const pick = async (ask: () => Promise<boolean>, refusal: string, open: typeof pickPicture) => {
    if (!(await ask())) {
      showToast(refusal, 'error');
      return;
    }
    // After a failure the catch yields undefined, so `onPicked` is skipped just as after
    // cancelling.
    const picture = await pickAndCut(open, 0.85, field).catch(
      () => void showToast('Couverture indisponible', 'error'),
    );
    if (picture) await onPicked(picture);
  };

  return {
    cutter,
    pickCoverFromCamera: () => pick(askForCamera, 'Accès caméra refusé', takePicture),
    pickCoverFromGallery: () => pick(askForGallery, 'Accès galerie refusé', pickPicture),
  };
}
