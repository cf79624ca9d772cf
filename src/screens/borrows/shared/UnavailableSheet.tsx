import { useState } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { borrows, type Borrow } from '../../../api/borrows';
import { apiErrorMessage } from '../../../api/errors';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { Icon } from '../../../components/icons/Icon';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { useToast } from '../../../feedback/ToastProvider';
import { useSend } from '../../../hooks/useSend';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { a11yBtn, a11yToggle, MIN_TAP_SIZE, minTapStyle } from '../../../utils/a11y';
import { haptic } from '../../../utils/haptic';
import { requestFacts } from './loanTexts';
import { useStillHere } from './useCodePage';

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

const LONG_TOAST = 5000;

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
      refusal: t('borrows.err_generic'),
      failure: apiErrorMessage,
    });
    void haptic(answer ? 'success' : 'error');
    if (!answer) return;
    showToast(answer.message || t('borrows.unavailableSuccess'), 'success', LONG_TOAST);
    if (isStillHere()) onClose();
  };
  return (
    <BottomSheet
      visible={!!request}
      title={t('borrows.notRightNow')}
      locked={isSending}
      showCloseBtn={!isSending}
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
          <Reason
            key={key}
            text={t(key)}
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

interface ReasonProps {
  text: string;
  isChosen: boolean;
  disabled: boolean;
  onPress: () => void;
}

function Reason({ text, isChosen, disabled, onPress }: ReasonProps) {
  return (
    <Pressable
      {...a11yToggle(text, isChosen)}
      accessibilityRole="radio"
      accessibilityState={{ checked: isChosen, disabled }}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.reason,
        isChosen && styles.chosen,
        pressed && styles.faded,
      ]}
    >
      <Icon
        name={isChosen ? 'check-circle' : 'circle'}
        size={20}
        color={isChosen ? Colors.gold : Colors.textMuted}
      />
      <Text style={[texts.muted, styles.reasonText, isChosen && texts.accent]}>{text}</Text>
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  body: { gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.sm },
  reasons: { gap: Spacing.sm },
  reason: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: MIN_TAP_SIZE + Spacing.sm,
    paddingHorizontal: 12,
    paddingVertical: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
  },
  chosen: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldBg },
  faded: { opacity: 0.6 },
  reasonText: { flex: 1 },
  cancel: { alignSelf: 'center', paddingHorizontal: Spacing.md },
}));
