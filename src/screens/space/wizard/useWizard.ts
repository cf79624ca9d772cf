import { use, useState } from 'react';

import { accountPictures } from '../../../api/accountPictures';
import type { User } from '../../../api/auth';
import { attempt } from '../../../api/client/attempt';
import { apiErrorMessage } from '../../../api/client/errors';
import { members } from '../../../api/members';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { useSend } from '../../../hooks/useSend';
import { SheetEntries, useSheetState } from '../../../hooks/useSheetEntries';
import { useStillHere } from '../../../hooks/useStillHere';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { findDevice } from '../../../utils/devicePosition';
import { reverseGeocodeQuartier } from '../../../utils/geocoding';
import { changesOf, entriesOf, firstMissingStep, STEPS, type WizardEntries } from './wizardEntries';

const PHOTO_FAILURE = 'Erreur upload photo';
const GPS_PATIENCE_MS = 8000;

interface Options {
  user: User | null;
  onClose: () => void;
  onDone: () => Promise<unknown>;
}

type Change = (known: WizardEntries) => WizardEntries;

/** The fields are filled once, when the wizard opens. Later changes of the profile do not touch them. */
export function useWizard({ user, onClose, onDone }: Options) {
  const { lang, setLang } = useLanguage();
  const { showToast } = useToast();
  const { send } = useSend();
  const sheet = use(SheetEntries);
  const isStillHere = useStillHere('wizard');
  const [place, setPlace] = useSheetState('step', () => firstMissingStep(user));
  const [start] = useSheetState('start', () => entriesOf(user, lang));
  const [entries, setEntries] = useSheetState('entries', () => start);
  const [savedPhoto, setSavedPhoto] = useSheetState<string | null>('saved photo', () => null);
  const [search, setSearch] = useState<Promise<Change> | null>(null);
  const [isBusy, run] = useBusy();

  const change = (changes: Partial<WizardEntries>) =>
    setEntries((known) => ({ ...known, ...changes }));

  const findPlace = async (): Promise<Change> => {
    const position = await findDevice(GPS_PATIENCE_MS);
    if (typeof position === 'string') {
      const text =
        position === 'refused'
          ? 'Permission localisation refusée'
          : 'GPS indisponible — saisissez votre ville manuellement';
      if (isStillHere()) showToast(text, 'error');
      return (known) => known;
    }
    const name = (await reverseGeocodeQuartier(position.lat, position.lng))?.localite;
    if (isStillHere()) showToast(`Position épinglée${name ? ` — ${name}` : ''}`);
    return (known) => ({
      ...known,
      position,
      // A town typed while the phone was looking for its position stays.
      city: name && known.city === entries.city ? name : known.city,
    });
  };
  const locate = async () => {
    const finding = findPlace();
    setSearch(finding);
    setEntries(await finding);
    setSearch(null);
  };

  const savePhoto = async ({ photo }: WizardEntries) => {
    if (!photo || photo.uri === savedPhoto) return true;
    const sendPhoto = async () => {
      const outcome = await accountPictures.changeAvatar(photo);
      // A refused photo is dropped: the last step can't remove it, and it would be refused each time.
      if (!outcome.success) change({ photo: null });
      return outcome;
    };
    const answer = await send(sendPhoto, {
      refusal: PHOTO_FAILURE,
      failure: () => PHOTO_FAILURE,
    });
    if (answer) setSavedPhoto(photo.uri);
    return !!answer;
  };
  const saveRest = async (latest: WizardEntries) => {
    const changes = changesOf(latest, start);
    if (Object.keys(changes).length === 0) return true;
    const answer = await send(() => members.updateMe(changes), {
      refusal: 'Erreur sauvegarde',
      failure: (error) => apiErrorMessage(error) || 'Erreur réseau',
    });
    return !!answer;
  };
  const finish = () =>
    run(async () => {
      const latest = search ? (await search)(entries) : entries;
      const isPhotoSaved = await savePhoto(latest);
      const isRestSaved = await saveRest(latest);
      if (!isPhotoSaved || !isRestSaved) return;
      if (latest.lang === 'fr' && lang !== 'fr') await setLang('fr');
      showToast('Profil complété');
      await attempt(onDone);
      if (sheet?.isOpen()) onClose();
    });

  const isLast = place === STEPS.length - 1;
  return {
    place,
    step: STEPS[place] ?? STEPS[0],
    isLast,
    entries,
    change,
    isLocating: search !== null,
    locate,
    isBusy,
    goOn: () => (isLast ? finish() : setPlace(place + 1)),
  };
}
