/*
 * Asks for an optional reason before a request is refused. The request prop alone decides whether
 * the sheet is open, so closing is left to the parent through onClose. The typed reason is held by
 * the form hook and reaches the parent, together with the request, when confirm is pressed.
 */
import type { CatalogRequest } from '../../../api/catalogRequests';
import { Input } from '../../../components/inputs/Input';
import { FormSheet } from '../../../components/sheets/FormSheet';
import { ShortText } from '../../../components/texts/ShortText';
import { useSheetForm } from '../../../hooks/useSheetForm';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';

interface Props {
  request: CatalogRequest | null;
  isBusy: boolean;
  onClose: () => void;
  onReject: (request: CatalogRequest, reason: string) => Promise<void>;
}

export function RejectRequestSheet({ request, isBusy, onClose, onReject }: Props) {
  const { t } = useLanguage();
  // The title below is read from shown, because request itself is already null once the parent
  // closes the sheet.
  const [{ reason }, change, shown] = useSheetForm(request, () => ({ reason: '' }));
  return (
    <FormSheet
      visible={!!request}
      title="Refuser la demande"
      maxHeight="90%"
      showCloseBtn={false}
      staysOnOutsideTap={false}
      locked={false}
      dimColor="rgba(0,0,0,0.6)"
      onClose={onClose}
      confirm={{
        confirmFlex: 1,
        look: 'danger',
        label: t('admin.common.confirm'),
        cancelLabel: t('admin.common.cancel'),
        loading: isBusy,
        // Does nothing when request is null; the reason is passed as typed, untrimmed and possibly
        // empty.
        onPress: () => request && onReject(request, reason),
      }}
    >
      <ShortText lines={2} style={texts.strong}>
        {shown?.title}
      </ShortText>
      <Input
        placeholder="Motif du refus (optionnel)"
        multiline
        numberOfLines={3}
        value={reason}
        editable={!isBusy}
        onChangeText={(text) => change({ reason: text })}
        inputStyle={{ minHeight: 84 }}
        style={layout.field}
      />
    </FormSheet>
  );
}
