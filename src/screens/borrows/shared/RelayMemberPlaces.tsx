import { Pressable, Text, View } from 'react-native';

import { Icon, type IconName } from '../../../components/icons/Icon';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { a11yBtn, a11yHdr, MIN_TAP_SIZE } from '../../../utils/a11y';
import { haptic } from '../../../utils/haptic';
import { a11yBlocked } from './a11yBlocked';
import type { Returning } from './useReturning';

type Props = Pick<
  Returning,
  'canSelfReturn' | 'selfKeep' | 'isSubmitting' | 'selfReturn' | 'keep'
>;

/** For those who run a relay: ways to close the loan at once. */
export function RelayMemberPlaces({ canSelfReturn, selfKeep, isSubmitting, selfReturn, keep }: Props) {
  const { t } = useLanguage();
  const { blocked, queueCount } = selfKeep;
  const name = t('borrows.return_sheet_self_keep');
  return (
    <View style={styles.places}>
      <Text {...a11yHdr(2)} style={texts.label}>
        {t('borrows.return_sheet_mr_title')}
      </Text>
      {canSelfReturn && (
        <PlaceRow
          icon="package"
          title={t('borrows.return_sheet_self')}
          text={t('borrows.return_sheet_self_sub')}
          disabled={isSubmitting}
          onPress={selfReturn}
        />
      )}
      <PlaceRow
        icon="book"
        title={blocked ? `${name} (${t('borrows.return_sheet_unavailable')})` : name}
        text={
          blocked
            ? t('borrows.return_sheet_self_keep_blocked', { count: queueCount })
            : t('borrows.return_sheet_self_keep_sub')
        }
        isBlocked={blocked}
        disabled={isSubmitting}
        onPress={keep}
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
  onPress: () => void;
}

function PlaceRow({ icon, title, text, isBlocked = false, disabled, onPress }: PlaceRowProps) {
  return (
    <Pressable
      {...a11yBtn(isBlocked ? `${title} — ${text}` : title, { disabled, hint: text })}
      disabled={disabled || undefined}
      onPress={() => {
        void haptic('medium');
        onPress();
      }}
      style={({ pressed }) => [
        styles.place,
        (isBlocked || disabled) && styles.blocked,
        pressed && styles.pressed,
      ]}
      {...(isBlocked && a11yBlocked)}
    >
      <Icon name={icon} size={18} color={isBlocked ? Colors.textMuted : Colors.gold} />
      <View style={styles.texts}>
        <Text style={texts.strong}>{title}</Text>
        <Text style={texts.fine}>{text}</Text>
      </View>
      <Icon name="chevron-right" size={18} color={Colors.textMuted} />
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  places: { gap: 6 },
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
}));
