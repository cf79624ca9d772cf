import { useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';

import type { ApiResponse } from '../../../api/client/api';
import { organization, type OrganizationChanges } from '../../../api/organization';
import { places, type Organization, type Position } from '../../../api/places';
import { usePickedPoint } from '../../../app/navigation/usePickedPoint';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { findDevice } from '../../../utils/devicePosition';
import { reverseGeocodeQuartier } from '../../../utils/geocoding';
import { layOver } from '../../../utils/layOver';
import { looksLikeEmail } from '../../../utils/looksLikeEmail';

const LONGEST_SEARCH = 10_000;

const LOST = {
  refused: 'admin.organization.geoloc_permission_denied',
  slow: 'admin.organization.geoloc_timeout',
  unavailable: 'admin.organization.geoloc_unavailable',
} as const;

const degrees = (value?: number | string | null) => {
  const number = parseFloat(String(value ?? ''));
  return Number.isFinite(number) ? number : null;
};

const valuesOf = (record: Partial<Organization> = {}): OrganizationChanges => ({
  name: record.name ?? '',
  description: record.description ?? '',
  email: record.email ?? '',
  phone: record.phone ?? '',
  whatsapp: record.whatsapp ?? '',
  address: record.address ?? '',
  latitude: degrees(record.latitude),
  longitude: degrees(record.longitude),
  default_owner_id: record.default_owner_id ?? null,
});

const trimmed = (values: OrganizationChanges) =>
  Object.fromEntries(
    Object.entries(values).map(([name, value]) => [name, typeof value === 'string' ? value.trim() : value]),
  ) as unknown as OrganizationChanges;

/** The association's record as it is edited, and the ways to its position. */
export function useOrganization() {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  // Colleagues edit the same record: it is read anew at each return.
  const record = useRecord(['admin', 'organization'], places.organization, {
    onlyNew: true,
    freshFor: 0,
  });
  const admins = useRecord(['admin', 'owners'], organization.admins);
  const [typed, setTyped] = useState<Partial<OrganizationChanges>>({});
  const [isLost, setLost] = useState(false);
  const [isLocating, locate] = useBusy();
  const latestLookUp = useRef(0);
  const foundAddress = useRef<string>(undefined);
  const before = valuesOf(record.data);
  const values = { ...before, ...typed };
  const change = (changes: Partial<OrganizationChanges>) =>
    setTyped((known) => ({ ...known, ...changes }));

  /** What was read anew takes the place of all that is typed; a failed reading leaves it. */
  const refresh = async () => {
    void admins.refresh();
    if (!(await record.refresh())) return showToast(t('admin.common.networkError'), 'error');
    latestLookUp.current += 1;
    setTyped({});
    setLost(false);
  };

  const save = async () => {
    const email = values.email.trim();
    if (!values.name.trim()) return showToast(t('admin.organization.name_required'), 'error');
    if (email && !looksLikeEmail(email)) {
      return showToast(t('admin.organization.email_invalid'), 'error');
    }
    // An address that is found from here on is not part of what is saved.
    latestLookUp.current += 1;
    let changes = values;
    const answer = await send(
      async (): Promise<ApiResponse> => {
        // All of it is sent: what a colleague has saved meanwhile goes along.
        const latest = await places.organization();
        if (!latest.success) return latest;
        changes = trimmed(layOver(valuesOf(latest.data), before, values));
        return organization.save(changes);
      },
      { refusal: t('admin.common.error'), failure: () => t('admin.common.networkError') },
    );
    if (!answer) return;
    showToast(answer.message || t('admin.organization.saved'));
    record.change((known) => ({ ...known, ...changes }));
    setTyped({});
    record.retry();
  };

  /** Takes a position over, and the address that belongs to it. Only the latest one writes. */
  const take = async ({ lat, lng }: Position) => {
    latestLookUp.current += 1;
    const mine = latestLookUp.current;
    setLost(false);
    change({ latitude: lat, longitude: lng });
    showToast(t('admin.organization.geoloc_searching'));
    const found = await reverseGeocodeQuartier(lat, lng);
    if (mine !== latestLookUp.current) return;
    const isFound = !!found?.displayName;
    if (isFound) {
      const filledIn = foundAddress.current;
      foundAddress.current = found.displayName;
      setTyped((now) => {
        const isTyped = !!now.address?.trim() && now.address !== filledIn;
        return isTyped ? now : { ...now, address: found.displayName };
      });
    }
    showToast(t(isFound ? 'admin.organization.geoloc_ok' : 'admin.organization.geoloc_ok_no_address'));
  };

  const findPhone = () =>
    locate(async () => {
      setLost(false);
      const before = latestLookUp.current;
      const position = await findDevice(LONGEST_SEARCH);
      // A point of the map was chosen meanwhile.
      if (before !== latestLookUp.current) return;
      if (typeof position !== 'string') return take(position);
      setLost(true);
      showToast(t(LOST[position]), 'error');
    });

  const navigation = useNavigation();
  usePickedPoint((point) => void take(point));

  return {
    values,
    change,
    /** Nothing is saved over a record that has not been read. */
    isKnown: record.data !== undefined,
    isLoading: record.isLoading,
    failure: record.failure,
    retry: record.retry,
    isRefreshing: record.isRefreshing,
    refresh: () => void refresh(),
    /** Nothing until they are known. */
    admins: admins.data,
    isSaving: isBusy(),
    save,
    isLocating,
    isLost,
    findPhone: () => void findPhone(),
    openMap: () =>
      navigation.navigate('LocationPicker', {
        initialLat: values.latitude ?? undefined,
        initialLng: values.longitude ?? undefined,
        returnScreen: 'AdminOrganization',
      }),
    clearPosition: () => {
      latestLookUp.current += 1;
      change({ latitude: null, longitude: null });
      setLost(false);
      showToast(t('admin.organization.geoloc_cleared'));
    },
  };
}
