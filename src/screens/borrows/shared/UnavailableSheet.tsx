import { useState } from 'react';
import { Text, View } from 'react-native';

import { borrows, type Borrow } from '../../../api/borrows';
import { apiErrorMessage } from '../../../api/client/errors';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { Touch } from '../../../components/buttons/Touch';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { LONG_TOAST_MS } from '../../../feedback/toastKinds';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';
import { useStillHere } from '../../../hooks/useStillHere';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { requestFacts } from './loanTexts';

interface Props {
  request: Borrow | null;
  onClose: () => void;
}

const REASONS = [
  'borrows.unavailableMotif1',
  'borrows.unavailableMotif2',
  'borrows.unavailableMotif3',
] as const;

export function UnavailableSheet({ request, onClose }: Props) {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const isStillHere = useStillHere(request?.uuid ?? null);
  const isSending = !!request && isBusy(request.uuid);

  const transmit = async ({ uuid }: Borrow, reason?: string) => {
    void haptic('medium');
    const answer = await send(() => borrows.declareUnavailable(uuid, reason), {
      key: uuid,
      feel: 'success',
      refusal: t('borrows.err_generic'),
      failure: apiErrorMessage,
    });
    if (!answer) return;
    showToast(answer.message || t('borrows.unavailableSuccess'), 'success', LONG_TOAST_MS);
    if (isStillHere()) onClose();
  };
  return (
    <BottomSheet
      visible={!!request}
      title={t('borrows.notRightNow')}
      locked={isSending}
      showCloseBtn={!isSending}
      closesWithPage
      onClose={onClose}
      bodyStyle={{ paddingTop: Spacing.sm }}
    >
      {request && (
        <Answer
          name={requestFacts(request).name}
          isBusy={isSending}
          onSend={(reason) => transmit(request, reason)}
          onCancel={onClose}
        />
      )}
    </BottomSheet>
  );
}

interface AnswerProps {
  name: string;
  isBusy: boolean;
  onSend: (reason?: string) => Promise<void>;
  onCancel: () => void;
}

function Answer({ name, isBusy, onSend, onCancel }: AnswerProps) {
  const { t } = useLanguage();
  const [reason, setReason] = useState<string | null>(null);
  const firstName = name.trim().split(/\s+/)[0] ?? '';
  return (
    <>
      <Text style={texts.body}>
        <Text style={texts.bold}>{t('borrows.unavailableBody1', { firstName })}</Text>
        {t('borrows.unavailableBody2')}
        <Text style={texts.bold}>{t('borrows.unavailableBody3')}</Text>
        {t('borrows.unavailableBody4')}
      </Text>
      <View
        accessibilityRole="radiogroup"
        accessibilityLabel={t('borrows.unavailableMotifLabel')}
        style={layout.stack}
      >
        <Text style={texts.label}>{t('borrows.unavailableMotifLabel')}</Text>
        {REASONS.map((key) => (
          <ChoiceRow
            key={key}
            title={t(key)}
            isChosen={t(key) === reason}
            disabled={isBusy}
            onPress={() => setReason(t(key) === reason ? null : t(key))}
          />
        ))}
      </View>
      <GoldButton
        icon="send"
        label={t('borrows.unavailableSubmit')}
        busyLabel="…"
        loading={isBusy}
        onPress={() => onSend(reason ?? undefined)}
      />
      <Touch
        label={t('borrows.cancel')}
        disabled={isBusy}
        onPress={onCancel}
        style={[layout.tap, styles.cancel, isBusy && styles.faded]}
      >
        <Text style={texts.muted}>{t('borrows.cancel')}</Text>
      </Touch>
    </>
  );
}

const styles = themedStyles(() => ({
  faded: { opacity: 0.6 },
  cancel: { alignSelf: 'center', paddingHorizontal: Spacing.md },
}));
