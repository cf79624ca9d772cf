import { Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yHdr, MIN_TAP_SIZE } from '../../../platform/a11y';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { a11yBlocked } from './a11yBlocked';
import type { Returning } from './useReturning';

interface Props extends Pick<
  Returning,
  'canSelfReturn' | 'selfKeep' | 'isSubmitting' | 'selfReturn' | 'keep'
> {
  /** Side by side, without the explanations: the question that follows gives them too. */
  isCompact: boolean;
}

/** Members who run a relay can close the loan at once, without a code. */
export function RelayMemberPlaces({
  canSelfReturn,
  selfKeep,
  isSubmitting,
  selfReturn,
  keep,
  isCompact,
}: Props) {
  const { t } = useLanguage();
  const { blocked, queueCount } = selfKeep;
  const name = t('borrows.return_sheet_self_keep');
  return (
    <View style={styles.places}>
      <Text {...a11yHdr(2)} style={texts.label}>
        {t('borrows.return_sheet_mr_title')}
      </Text>
      <View style={isCompact ? layout.columns : styles.places}>
        {canSelfReturn && (
          <PlaceRow
            icon="package"
            title={t('borrows.return_sheet_self')}
            text={t('borrows.return_sheet_self_sub')}
            isCompact={isCompact}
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
          isCompact={isCompact}
          isBlocked={blocked}
          disabled={isSubmitting}
          onPress={keep}
        />
      </View>
    </View>
  );
}

interface PlaceRowProps {
  icon: IconName;
  title: string;
  text: string;
  isCompact: boolean;
  isBlocked?: boolean;
  disabled: boolean;
  onPress: () => void;
}

function PlaceRow({
  icon,
  title,
  text,
  isCompact,
  isBlocked = false,
  disabled,
  onPress,
}: PlaceRowProps) {
  return (
    <Touch
      label={isBlocked ? `${title} — ${text}` : title}
      hint={text}
      disabled={disabled || undefined}
      onPress={() => {
        void haptic('medium');
        onPress();
      }}
      style={[styles.place, isCompact && layout.fill, (isBlocked || disabled) && styles.blocked]}
      {...(isBlocked && a11yBlocked)}
    >
      <Icon name={icon} size={18} color={isBlocked ? Colors.textMuted : Colors.gold} />
      <View style={layout.fill}>
        <Text style={texts.strong}>{title}</Text>
        {!isCompact && <Text style={texts.fine}>{text}</Text>}
      </View>
      {!isCompact && <Icon name="chevron-right" size={18} color={Colors.textMuted} />}
    </Touch>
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
}));
