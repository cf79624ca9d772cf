import { useState } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { borrows, type Borrow } from '../../../api/borrows';
import { apiErrorMessage } from '../../../api/errors';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { LONG_TOAST } from '../../../feedback/toastKinds';
import { useToast } from '../../../feedback/ToastProvider';
import { useSend } from '../../../hooks/useSend';
import { useStillHere } from '../../../hooks/useStillHere';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { a11yBtn, minTapStyle } from '../../../utils/a11y';
import { haptic } from '../../../utils/haptic';
import { requestFacts } from './loanTexts';

interface Props {
  /** The request that is answered: the sheet is open while there is one. */
  request: Borrow | null;
  onClose: () => void;
}

const REASONS = [
  'borrows.unavailableMotif1',
  'borrows.unavailableMotif2',
  'borrows.unavailableMotif3',
] as const;

/** Lets a holder put off a hand-over: the request stays, and the administration looks after it. */
export function UnavailableSheet({ request, onClose }: Props) {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const isStillHere = useStillHere(request?.uuid ?? null);
  const isSending = !!request && isBusy(request.uuid);

  const transmit = async ({ uuid }: Borrow, reason?: string) => {
    void haptic('medium');
    const answer = await send(() => borrows.respond(uuid, 'unavailable', reason), {
      key: uuid,
      feel: 'success',
      refusal: t('borrows.err_generic'),
      failure: apiErrorMessage,
    });
    if (!answer) return;
    showToast(answer.message || t('borrows.unavailableSuccess'), 'success', LONG_TOAST);
    if (isStillHere()) onClose();
  };
  return (
    <BottomSheet
      holdsList
      visible={!!request}
      title={t('borrows.notRightNow')}
      locked={isSending}
      showCloseBtn={!isSending}
      closesWithPage
      onClose={onClose}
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
  const { bottom } = useSafeAreaInsets();
  const [reason, setReason] = useState<string | null>(null);
  const firstName = name.trim().split(/\s+/)[0] ?? '';
  return (
    <ScrollView contentContainerStyle={[styles.body, { paddingBottom: Spacing.lg + bottom }]}>
      <Text style={texts.body}>
        <Text style={texts.bold}>{t('borrows.unavailableBody1', { firstName })}</Text>
        {t('borrows.unavailableBody2')}
        <Text style={texts.bold}>{t('borrows.unavailableBody3')}</Text>
        {t('borrows.unavailableBody4')}
      </Text>
      <View
        accessibilityRole="radiogroup"
        accessibilityLabel={t('borrows.unavailableMotifLabel')}
        style={styles.reasons}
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
      <Pressable
        {...a11yBtn(t('borrows.cancel'), { disabled: isBusy })}
        disabled={isBusy}
        onPress={onCancel}
        style={({ pressed }) => [minTapStyle(styles.cancel), (pressed || isBusy) && styles.faded]}
      >
        <Text style={texts.muted}>{t('borrows.cancel')}</Text>
      </Pressable>
    </ScrollView>
  );
}

const styles = themedStyles(() => ({
  body: { gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.sm },
  reasons: { gap: Spacing.sm },
  faded: { opacity: 0.6 },
  cancel: { alignSelf: 'center', paddingHorizontal: Spacing.md },
}));
