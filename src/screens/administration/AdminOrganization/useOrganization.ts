import { organization, type OrganizationChanges } from '../../../api/organization';
import { places, type Organization } from '../../../api/places';
import { useToast } from '../../../feedback/useToast';
import { useForm } from '../../../hooks/useForm';
import { usePickedPoint } from '../../../hooks/usePickedPoint';
import { useRecord } from '../../../hooks/useRecord';
import { failureText, useSend } from '../../../hooks/useSend';
import { useLeaveGuard } from '../../../hooks/useUnsavedChanges';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { looksLikeEmail } from '../../../utils/looksLikeEmail';
import { usePlaceSearch } from '../shared/usePlaceSearch';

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
    Object.entries(values).map(([name, value]) => [
      name,
      typeof value === 'string' ? value.trim() : value,
    ]),
  ) as unknown as OrganizationChanges;

/** On its first day the association has no record yet. */
const readOrNew = async () => ({
  data: {} as Partial<Organization>,
  ...(await places.organization()),
});

export function useOrganization() {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const { send } = useSend();
  // Colleagues edit the same record: it is read again at each visit.
  const record = useRecord(['admin', 'organization'], readOrNew, {
    onlyNew: true,
    freshFor: 0,
    shows: ['copies'],
  });
  const form = useForm<OrganizationChanges>({ start: valuesOf(record.data) });
  const { values, change } = form;
  useLeaveGuard(form);

  const place = usePlaceSearch({
    onPosition: ({ lat, lng }) => {
      change({ latitude: lat, longitude: lng });
      showToast(t('admin.organization.geoloc_searching'));
    },
    onNamed: (found) => {
      const address = found?.displayName;
      if (address) change({ address });
      showToast(
        t(address ? 'admin.organization.geoloc_ok' : 'admin.organization.geoloc_ok_no_address'),
      );
    },
    onPhoneLost: (reason) => showToast(t(LOST[reason]), 'error'),
  });
  usePickedPoint(place.takePoint);

  /** Replaces what was typed by the stored record, unless that cannot be read. */
  const refresh = async () => {
    const reason = await record.refresh();
    const lost = () => t('admin.common.networkError');
    if (reason) return showToast(failureText(reason, lost), 'error');
    place.clear();
    form.reset();
  };

  const save = async () => {
    const email = values.email.trim();
    if (!values.name.trim()) return showToast(t('admin.organization.name_required'), 'error');
    if (email && !looksLikeEmail(email)) {
      return showToast(t('admin.organization.email_invalid'), 'error');
    }
    // An address found from now on would not be saved.
    place.stop();
    const edit = {
      before: record.data ?? {},
      typed: trimmed(values),
      fieldsOf: (known: Partial<Organization>) => trimmed(valuesOf(known)),
    };
    await form.submit(async () => {
      const answer = await send(() => organization.save(edit), {
        refusal: t('admin.common.error'),
        failure: () => t('admin.common.networkError'),
      });
      if (!answer) return null;
      showToast(answer.message || t('admin.organization.saved'));
      record.change((known) => ({ ...known, ...answer.saved }));
      return answer;
    });
  };

  return { record: { ...record, refresh }, form, place, save };
}
