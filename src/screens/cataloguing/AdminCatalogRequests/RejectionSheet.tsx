import { ScrollView, Text, View } from 'react-native';

import type { CatalogRequest } from '../../../api/catalogRequests';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { ButtonFrame } from '../../../components/buttons/ButtonFrame';
import { Input } from '../../../components/inputs/Input';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  /** Open while there is one. */
  request: CatalogRequest | null;
  reason: string;
  isBusy: boolean;
  onReason: (reason: string) => void;
  onClose: () => void;
  onConfirm: () => Promise<void>;
}

export function RejectionSheet({ request, reason, isBusy, onReason, onClose, onConfirm }: Props) {
  const { t } = useLanguage();
  return (
    <BottomSheet
      visible={!!request}
      title="Refuser la demande"
      maxHeight="90%"
      showCloseBtn={false}
      dimColor="rgba(0,0,0,0.6)"
      onClose={onClose}
      footer={
        <View style={styles.buttons}>
          <OutlineButton label={t('admin.common.cancel')} onPress={onClose} style={styles.button} />
          <ButtonFrame
            label={t('admin.common.confirm')}
            loading={isBusy}
            onPress={onConfirm}
            look={{ ...styles, pressedOpacity: 0.8, blockedOpacity: 0.4 }}
            style={styles.button}
          />
        </View>
      }
    >
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
        <Text numberOfLines={2} style={styles.title}>
          {request?.title}
        </Text>
        <Input
          placeholder="Motif du refus (optionnel)"
          multiline
          numberOfLines={3}
          value={reason}
          onChangeText={onReason}
          inputStyle={styles.reason}
          style={styles.field}
        />
      </ScrollView>
    </BottomSheet>
  );
}

const styles = themedStyles(() => ({
  body: { gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.xs },
  title: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 15, lineHeight: 21 },
  field: { marginBottom: 0 },
  reason: { minHeight: 84 },
  buttons: { flexDirection: 'row', gap: Spacing.sm },
  button: { flex: 1 },
  frame: { backgroundColor: Colors.red },
  text: { color: '#FFFFFF', fontFamily: Typography.sansBold },
}));
