import AsyncStorage from '@react-native-async-storage/async-storage';
import { useEffect, useState } from 'react';
import { Pressable, Text, View } from 'react-native';

import type { User } from '../../../api/auth';
import { Icon } from '../../../components/icons/Icon';
import { useToast } from '../../../feedback/ToastProvider';
import { useBusy } from '../../../hooks/useBusy';
import { useNow } from '../../../hooks/useNow';
import { OneLineText } from '../../../platform/OneLineText';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { a11yBtn, minHitSlop, MIN_TAP_SIZE } from '../../../utils/a11y';
import { boundQuotes } from '../../../utils/boundQuotes';
import { PROFILE_ITEMS } from '../../../utils/missingInProfile';
import { parseJson } from '../../../utils/parseJson';
import { completionOf } from './completion';

const KEY = 'tezi_profile_cta_dismiss';
/** "Plus tard" pressed so often hides the reminder, for two weeks. */
const ENOUGH = 3;
const SNOOZE = 14 * 86_400_000;

interface Snooze {
  count?: number;
  dismissedUntil?: number | null;
}

const readSnooze = async (): Promise<Snooze> => {
  const text = await AsyncStorage.getItem(KEY).catch(() => null);
  return (parseJson(text ?? '') as Snooze | null | undefined) ?? {};
};

function useSnooze() {
  const { showToast } = useToast();
  const [, run] = useBusy();
  // The phone is asked first: a reminder that was put off does not show for a moment.
  const [hiddenUntil, setHiddenUntil] = useState(Infinity);
  useEffect(() => {
    void readSnooze().then(({ dismissedUntil }) => {
      const until = Number(dismissedUntil) || 0;
      setHiddenUntil(until);
      if (until <= Date.now()) AsyncStorage.removeItem(KEY).catch(() => undefined);
    });
  }, []);

  const postpone = () =>
    run(async () => {
      const now = Date.now();
      const count = (Number((await readSnooze()).count) || 0) + 1;
      const dismissedUntil = count >= ENOUGH ? now + SNOOZE : null;
      const snooze = { count, dismissedUntil, lastDismissedAt: now };
      await AsyncStorage.setItem(KEY, JSON.stringify(snooze)).catch(() => undefined);
      if (dismissedUntil) setHiddenUntil(dismissedUntil);
      else showToast(`Encore ${ENOUGH - count} fois « Plus tard » pour masquer ce rappel 14 jours.`, 'info');
    });
  return { hiddenUntil, postpone };
}

interface Props {
  user: User;
  onPin: () => void;
  onComplete: () => void;
}

/** Reminds the member of what the profile still lacks. */
export function CompletionBanner({ user, onPin, onComplete }: Props) {
  const { hiddenUntil, postpone } = useSnooze();
  const now = useNow();
  const completion = completionOf(user, now);
  if (!completion || hiddenUntil > now) return null;
  const { missing, done, isPositionAlone, title, text } = completion;
  const total = PROFILE_ITEMS.length;
  return (
    <View style={styles.row}>
      <Pressable
        {...a11yBtn(
          `Profil incomplet : il manque ${missing.join(', ')}. ${done} sur ${total} champs complétés. Toucher pour compléter.`,
        )}
        onPress={isPositionAlone ? onPin : onComplete}
        style={({ pressed }) => [
          styles.banner,
          isPositionAlone && styles.urgent,
          pressed && styles.pressed,
        ]}
      >
        <Icon name={isPositionAlone ? 'map-pin' : 'alert-circle'} size={20} />
        <View style={styles.texts}>
          <Text style={[texts.medium, texts.accent]}>{title}</Text>
          <OneLineText numberOfLines={2} style={texts.small}>
            {boundQuotes(text)}
          </OneLineText>
          <View style={styles.progress}>
            <View style={styles.track}>
              <View style={[styles.fill, { width: `${(done / total) * 100}%` }]} />
            </View>
            <Text style={texts.fine}>{`${done}/${total}`}</Text>
          </View>
        </View>
        <Icon name="chevron-right" size={18} />
      </Pressable>
      <Pressable
        {...a11yBtn('Plus tard — masquer ce rappel')}
        hitSlop={minHitSlop}
        onPress={() => void postpone()}
        style={({ pressed }) => [styles.later, pressed && styles.pressed]}
      >
        <Icon name="x" size={16} color={Colors.textMuted} />
        <Text style={texts.fine}>Plus tard</Text>
      </Pressable>
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  banner: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  urgent: { borderWidth: 2 },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, gap: 2 },
  progress: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  track: { flex: 1, height: 4, borderRadius: 2, backgroundColor: Colors.borderFaint },
  fill: { height: 4, borderRadius: 2, backgroundColor: Colors.gold },
  later: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    minWidth: MIN_TAP_SIZE,
    minHeight: MIN_TAP_SIZE,
    paddingHorizontal: Spacing.xs,
  },
}));
