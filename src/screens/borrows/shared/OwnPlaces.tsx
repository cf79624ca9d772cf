import { Pressable, Text, View } from 'react-native';

import { a11yBtn, a11yHdr, MIN_TAP_SIZE } from '../../../utils/a11y';
import { Icon, type IconName } from '../../../components/icons/Icon';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';

/** Whether a relay member may close the loan and keep the copy. */
export interface SelfKeep {
  /** Members wait for the book: it must go on. */
  blocked?: boolean;
  queueCount?: number;
}

interface Props {
  canSelfReturn: boolean;
  selfKeep: SelfKeep;
  onSelfReturn?: () => void;
  onSelfKeep?: () => void;
  submitting: boolean;
}

/** For those who run a relay: ways to close the loan at once. */
export function OwnPlaces({
  canSelfReturn,
  selfKeep: { blocked = false, queueCount = 0 },
  onSelfReturn,
  onSelfKeep,
  submitting,
}: Props) {
  const { t } = useLanguage();
  const keep = t('borrows.return_sheet_self_keep');
  const isWaitedFor = t('borrows.return_sheet_self_keep_blocked', { count: queueCount });
  return (
    <View style={styles.places}>
      <Text {...a11yHdr(2)} style={styles.title}>
        {t('borrows.return_sheet_mr_title')}
      </Text>
      {canSelfReturn && (
        <PlaceRow
          icon="package"
          title={t('borrows.return_sheet_self')}
          text={t('borrows.return_sheet_self_sub')}
          disabled={submitting}
          onPress={onSelfReturn}
        />
      )}
      <PlaceRow
        icon="book"
        title={blocked ? `${keep} (${t('borrows.return_sheet_unavailable')})` : keep}
        text={blocked ? isWaitedFor : t('borrows.return_sheet_self_keep_sub')}
        isBlocked={blocked}
        disabled={submitting}
        onPress={onSelfKeep}
      />
    </View>
  );
}

interface PlaceRowProps {
  icon: IconName;
  title: string;
  text: string;
  /** Drawn and announced as such; a press still tells why. */
  isBlocked?: boolean;
  disabled: boolean;
  onPress?: () => void;
}

function PlaceRow({ icon, title, text, isBlocked = false, disabled, onPress }: PlaceRowProps) {
  return (
    <Pressable
      {...a11yBtn(isBlocked ? `${title} — ${text}` : title, {
        disabled: disabled || isBlocked,
        hint: text,
      })}
      disabled={disabled}
      onPress={() => {
        void haptic('medium');
        onPress?.();
      }}
      style={({ pressed }) => [
        styles.place,
        (isBlocked || disabled) && styles.blocked,
        pressed && styles.pressed,
      ]}
    >
      <Icon name={icon} size={18} color={isBlocked ? Colors.textMuted : Colors.gold} />
      <View style={styles.texts}>
        <Text style={styles.name}>{title}</Text>
        <Text style={styles.text}>{text}</Text>
      </View>
      <Icon name="chevron-right" size={18} color={Colors.textMuted} />
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  places: { gap: 6 },
  title: {
    color: Colors.textMuted,
    fontFamily: Typography.sansMedium,
    fontSize: 11,
    letterSpacing: 0.8,
    lineHeight: 16,
    textTransform: 'uppercase',
  },
  place: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: MIN_TAP_SIZE,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
  },
  blocked: { opacity: 0.45 },
  pressed: { opacity: 0.7 },
  texts: { flex: 1 },
  name: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 14, lineHeight: 19 },
  text: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 12,
    lineHeight: 16,
    marginBottom: Spacing.xs / 2,
  },
}));
