/*
 * Collects the reason for refusing a request in a bottom sheet with its own confirm and cancel
 * buttons. The sheet is driven by the parent: a request opens it, null closes it, and both cancel
 * and the sheet's own closing call onClose. The reason lives in the form hook until confirm hands
 * it over with the request.
 */
import { ScrollView, Text } from 'react-native';

import type { CatalogRequest } from '../../../api/catalogRequests';
import { ConfirmButtons } from '../../../components/buttons/ConfirmButtons';
import { Input } from '../../../components/inputs/Input';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { useSheetForm } from '../../../hooks/useSheetForm';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';

interface Props {
  /** Open while there is one. */
  request: CatalogRequest | null;
  isBusy: boolean;
  onClose: () => void;
  onReject: (request: CatalogRequest, reason: string) => Promise<void>;
}

export function RejectionSheet({ request, isBusy, onClose, onReject }: Props) {
  const { t } = useLanguage();
  const [{ reason }, change, shown] = useSheetForm(request, () => ({ reason: '' }));
  // The buttons sit in the footer, outside the ScrollView, so they do not scroll away with the
  // text. With keyboardShouldPersistTaps set to "handled", a tap that a child handles takes effect
  // while the keyboard is open, instead of only dismissing it.
  return (
    <BottomSheet
      visible={!!request}
      title="Refuser la demande"
      maxHeight="90%"
      showCloseBtn={false}
      dimColor="rgba(0,0,0,0.6)"
      onClose={onClose}
      footer={
        <ConfirmButtons
          look="danger"
          label={t('admin.common.confirm')}
          loading={isBusy}
          onPress={() => request && onReject(request, reason)}
          cancelLabel={t('admin.common.cancel')}
          onCancel={onClose}
        />
      }
    >
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
        <Text numberOfLines={2} style={texts.strong}>
          {shown?.title}
        </Text>
        <Input
          placeholder="Motif du refus (optionnel)"
          multiline
          numberOfLines={3}
          value={reason}
          onChangeText={(text) => change({ reason: text })}
          inputStyle={styles.reason}
          style={styles.field}
        />
      </ScrollView>
    </BottomSheet>
  );
}

/**
 * The body's gap and padding do the spacing, so the field's own bottom margin is set to zero.
 */
const styles = themedStyles(() => ({
  body: { gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.xs },
  field: { marginBottom: 0 },
  reason: { minHeight: 84 },
}));
