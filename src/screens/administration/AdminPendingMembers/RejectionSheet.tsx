import { Text } from 'react-native';

import type { AdminMember } from '../../../api/adminMembers';
import { Input } from '../../../components/inputs/Input';
import { FormSheet } from '../../../components/sheets/FormSheet';
import { useToast } from '../../../feedback/useToast';
import { useSheetForm } from '../../../hooks/useSheetForm';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { texts } from '../../../theme/texts';

interface Props {
  members: AdminMember[] | null;
  isBulk: boolean;
  isBusy: boolean;
  onClose: () => void;
  onReject: (reason: string) => void;
}

export function RejectionSheet({ members, isBulk, isBusy, onClose, onReject }: Props) {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const [{ reason }, change, shown] = useSheetForm(members, () => ({ reason: '' }));

  const reject = () => {
    const trimmed = reason.trim();
    if (trimmed) return onReject(trimmed);
    showToast(isBulk ? 'Veuillez indiquer un motif' : t('admin.common.required'), 'error');
  };
  return (
    <FormSheet
      visible={members !== null}
      title={isBulk ? 'Rejeter en lot' : "Rejeter l'inscription"}
      confirm={{
        look: 'danger',
        label: t('admin.common.confirm'),
        loading: isBusy,
        onPress: reject,
        cancelLabel: t('admin.common.cancel'),
      }}
      onClose={onClose}
    >
      <Text style={texts.muted}>
        {isBulk
          ? `${shown?.length} inscription(s) seront rejetées avec le même motif.`
          : `${shown?.[0]?.name} — ${shown?.[0]?.phone}`}
      </Text>
      <Input
        label="Motif du rejet"
        required
        placeholder="Ex : numéro invalide, doublon..."
        multiline
        autoFocus
        value={reason}
        editable={!isBusy}
        onChangeText={(text) => change({ reason: text })}
      />
    </FormSheet>
  );
}
