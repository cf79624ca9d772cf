import { useState } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { borrows } from '../../../api/borrows';
import { apiErrorMessage } from '../../../api/errors';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { PageButton } from '../../../components/buttons/PageButton';
import { a11yBtn, a11yToggle, MIN_TAP_SIZE, minTapStyle } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { useToast } from '../../../feedback/ToastProvider';
import { useSend } from '../../../hooks/useSend';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { loansMayChange } from '../../../utils/loansMayChange';

interface Props {
  visible: boolean;
  onClose: () => void;
  /** The request that is answered. */
  borrowUuid?: string | null;
  borrowerName?: string;
  /** The answer was accepted: the caller's list has changed. */
  onSuccess: () => void;
  onClosed?: () => void;
}

const REASONS = [
  'borrows.unavailableMotif1',
  'borrows.unavailableMotif2',
  'borrows.unavailableMotif3',
] as const;

const LONG_TOAST = 5000;

/** Lets a holder put off a hand-over: the request stays, and the administration looks after it. */
export function UnavailableSheet({
  visible,
  onClose,
  borrowUuid,
  borrowerName = '',
  onSuccess,
  onClosed,
}: Props) {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const { send } = useSend(loansMayChange);
  const [sentUuid, setSentUuid] = useState<string | null>(null);
  const isBusy = !!borrowUuid && sentUuid === borrowUuid;

  const transmit = async (reason?: string) => {
    if (!borrowUuid || isBusy) return;
    void haptic('medium');
    setSentUuid(borrowUuid);
    const answer = await send(() => borrows.respond(borrowUuid, 'unavailable', reason), {
      refusal: t('borrows.err_generic'),
      failure: apiErrorMessage,
    });
    setSentUuid((current) => (current === borrowUuid ? null : current));
    void haptic(answer ? 'success' : 'error');
    if (!answer) return;
    showToast(answer.message || t('borrows.unavailableSuccess'), 'success', LONG_TOAST);
    onClose();
    onSuccess();
  };

  return (
    <BottomSheet
      visible={visible}
      title={t('borrows.notRightNow')}
      locked={isBusy}
      showCloseBtn={!isBusy}
      onClose={onClose}
      onClosed={onClosed}
    >
      <Answer
        firstName={borrowerName.trim().split(/\s+/)[0] ?? ''}
        isBusy={isBusy}
        isReady={!!borrowUuid}
        onSend={transmit}
        onCancel={onClose}
      />
    </BottomSheet>
  );
}

interface AnswerProps {
  firstName: string;
  isBusy: boolean;
  isReady: boolean;
  onSend: (reason?: string) => Promise<void>;
  onCancel: () => void;
}

function Answer({ firstName, isBusy, isReady, onSend, onCancel }: AnswerProps) {
  const { t } = useLanguage();
  const { bottom } = useSafeAreaInsets();
  const [reason, setReason] = useState<string | null>(null);
  return (
    <ScrollView contentContainerStyle={[styles.body, { paddingBottom: Spacing.lg + bottom }]}>
      <Text style={styles.text}>
        <Text style={styles.bold}>{t('borrows.unavailableBody1', { firstName })}</Text>
        {t('borrows.unavailableBody2')}
        <Text style={styles.bold}>{t('borrows.unavailableBody3')}</Text>
        {t('borrows.unavailableBody4')}
      </Text>
      <View
        accessibilityRole="radiogroup"
        accessibilityLabel={t('borrows.unavailableMotifLabel')}
        style={styles.reasons}
      >
        <Text style={styles.label}>{t('borrows.unavailableMotifLabel')}</Text>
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
      <PageButton
        icon="send"
        label={t('borrows.unavailableSubmit')}
        busyLabel="…"
        disabled={!isReady}
        loading={isBusy}
        onPress={() => onSend(reason ?? undefined)}
        style={isBusy ? styles.faded : undefined}
      />
      <Pressable
        {...a11yBtn(t('borrows.cancel'), { disabled: isBusy })}
        disabled={isBusy}
        onPress={onCancel}
        style={({ pressed }) => [minTapStyle(styles.cancel), (pressed || isBusy) && styles.faded]}
      >
        <Text style={styles.cancelText}>{t('borrows.cancel')}</Text>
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
      <Text style={[styles.reasonText, isChosen && styles.chosenText]}>{text}</Text>
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  body: { gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.sm },
  text: { color: Colors.text, fontFamily: Typography.sans, fontSize: 14, lineHeight: 21 },
  bold: { fontFamily: Typography.sansBold },
  reasons: { gap: Spacing.sm },
  label: {
    color: Colors.textMuted,
    fontFamily: Typography.sansMedium,
    fontSize: 12,
    letterSpacing: 1.2,
    textTransform: 'uppercase',
  },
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
  reasonText: {
    flex: 1,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 14,
    lineHeight: 20,
  },
  chosenText: { color: Colors.gold, fontFamily: Typography.sansBold },
  cancel: { alignSelf: 'center', paddingHorizontal: Spacing.md },
  cancelText: { color: Colors.textMuted, fontFamily: Typography.sansMedium, fontSize: 14 },
}));
