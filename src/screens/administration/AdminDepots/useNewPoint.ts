import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { relayPoints, type FoundMember, type NewRelayPoint } from '../../../api/relayPoints';
import { useToast } from '../../../feedback/useToast';
import { usePickedPoint } from '../../../hooks/usePickedPoint';
import { useReturn } from '../../../hooks/useReturn';
import { useSend } from '../../../hooks/useSend';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { buildTypedSchedule, DEFAULT_WEEK } from '../../../utils/openingHours';
import { usePointPlace } from './usePointPlace';
import { wrongHours } from './wrongHours';

const SHORTEST_ADDRESS = 5;

const emptyDraft = () => ({
  name: '',
  phone: '',
  week: DEFAULT_WEEK(),
  search: '',
  responsible: null as FoundMember | null,
});

/** The fields keep their values while the member is on the map page. */
export function useNewPoint() {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const place = usePointPlace();
  const [draft, setDraft] = useState(emptyDraft);
  const [step, setStep] = useState<'closed' | 'form' | 'map'>('closed');
  const change = (changes: Partial<typeof draft>) =>
    setDraft((known) => ({ ...known, ...changes }));

  const navigation = useNavigation();
  usePickedPoint(place.takePoint);
  useReturn(() => {
    if (step === 'map') setStep('form');
  });

  const create = async () => {
    const name = draft.name.trim();
    const address = place.address.trim();
    const { str: hours, error: day } = buildTypedSchedule(draft.week);
    const problem =
      (!name && t('admin.common.required')) ||
      (address.length < SHORTEST_ADDRESS && "L'adresse doit faire au moins 5 caractères.") ||
      (day !== undefined && wrongHours(day));
    if (problem) {
      showToast(problem, 'error');
      return;
    }
    const point: NewRelayPoint = {
      name,
      address,
      city: place.district,
      phone: draft.phone.trim(),
      opening_hours: hours ?? '',
      ...(place.position && { latitude: place.position.lat, longitude: place.position.lng }),
      ...(draft.responsible && { linked_member_uuid: draft.responsible.uuid }),
    };
    const answer = await send(() => relayPoints.create(point), {
      refusal: t('admin.common.error'),
      failure: { cut: t('admin.common.networkError'), fault: t('admin.common.networkError') },
    });
    if (!answer) return;
    const { responsible, promoted_to_relay: isPromoted } = answer.data ?? {};
    const news =
      isPromoted === false
        ? answer.message
        : `Point relais créé — ${responsible?.name} est désormais membre-relais`;
    showToast((responsible && news) || 'Point relais créé');
    setStep('closed');
  };

  return {
    draft,
    change,
    place,
    isOpen: step === 'form',
    isCreating: isBusy(),
    create,
    open: () => {
      setDraft(emptyDraft());
      place.clear();
      setStep('form');
    },
    close: () => {
      place.stop();
      setStep('closed');
    },
    /** The sheet closes first: `onClosed` then opens the map. */
    openMap: () => setStep('map'),
    onClosed: () => {
      if (step !== 'map') return;
      navigation.navigate('LocationPicker', {
        ...(place.position && { initialLat: place.position.lat, initialLng: place.position.lng }),
        returnScreen: 'AdminDepots',
      });
    },
  };
}

export type NewPoint = ReturnType<typeof useNewPoint>;
