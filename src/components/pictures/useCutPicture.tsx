import { useState } from 'react';
import { Platform } from 'react-native';

import type { pickPicture, Picture } from '../../platform/device/pictures';
import type { FreeCropModal, LocalPicture } from './FreeCropModal';

/** The condition keeps the cutter out of what browsers load first. */
const loadCutter = async () =>
  Platform.OS === 'ios' ? (await import('./FreeCropModal')).FreeCropModal : null;

interface Uncut {
  picture: LocalPicture;
  answer: (picture: Picture | null) => void;
}

/**
 * For pictures that are not square: the editor of iPhones cuts only squares, so the app's own takes
 * its place there. Draw `cutter` on the page or in the sheet.
 */
export function useCutPicture(width: number, height: number) {
  const [Cutter, setCutter] = useState<typeof FreeCropModal | null>(null);
  const [uncut, setUncut] = useState<Uncut | null>(null);
  const finish = (picture: Picture | null) => {
    uncut?.answer(picture);
    setUncut(null);
  };

  const pick = async (open: typeof pickPicture, quality: number, field?: string) => {
    if (Platform.OS !== 'ios') return open({ crop: [width, height], quality, field });
    const picked = await open({ quality });
    if (!picked?.width || !picked.height) return picked;
    const picture = { uri: picked.uri, width: picked.width, height: picked.height };
    const Loaded = await loadCutter();
    setCutter(() => Loaded);
    return new Promise<Picture | null>((answer) => setUncut({ picture, answer }));
  };

  const cutter = Cutter && (
    <Cutter
      picture={uncut?.picture ?? null}
      ratio={width / height}
      onDone={finish}
      onCancel={() => finish(null)}
    />
  );
  return { pick, cutter };
}
