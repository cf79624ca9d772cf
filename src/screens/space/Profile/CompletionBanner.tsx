import AsyncStorage from '@react-native-async-storage/async-storage';
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';

import type { User } from '../../../api/auth';
import { serviceTime } from '../../../api/client/clock';
import { parseJson } from '../../../api/client/parseJson';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { useNow } from '../../../hooks/useTimed';
import { MIN_TAP_SIZE } from '../../../platform/a11y';
import { OneLineText } from '../../../platform/views/OneLineText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { DAY } from '../../../utils/durations';
import { frenchSpacing } from '../../../utils/frenchSpacing';
import { PROFILE_ITEMS } from '../../../utils/missingInProfile';
import { completionOf } from './completion';

const KEY = 'tezi_profile_cta_dismiss';
const PRESSES_TO_HIDE = 3;
const SNOOZE_MS = 14 * DAY;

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
  // Hidden until the phone's storage is read: a reminder that was put off must not flash up.
  const [hiddenUntil, setHiddenUntil] = useState(Infinity);
  useEffect(() => {
    void readSnooze().then(({ dismissedUntil }) => {
      const until = Number(dismissedUntil) || 0;
      setHiddenUntil(until);
      if (until <= serviceTime()) AsyncStorage.removeItem(KEY).catch(() => undefined);
    });
  }, []);

  const postpone = () =>
    run(async () => {
      const now = serviceTime();
      const count = (Number((await readSnooze()).count) || 0) + 1;
      const dismissedUntil = count >= PRESSES_TO_HIDE ? now + SNOOZE_MS : null;
      const snooze = { count, dismissedUntil, lastDismissedAt: now };
      await AsyncStorage.setItem(KEY, JSON.stringify(snooze)).catch(() => undefined);
      if (dismissedUntil) setHiddenUntil(dismissedUntil);
      else
        showToast(
          `Encore ${PRESSES_TO_HIDE - count} fois « Plus tard » maintenant pour masquer ce rappel 14 jours.`,
          'info',
        );
    });
  return { hiddenUntil, postpone };
}

interface Props {
  user: User;
  onPin: () => void;
  onComplete: () => void;
}

export function CompletionBanner({ user, onPin, onComplete }: Props) {
  const { hiddenUntil, postpone } = useSnooze();
  const now = useNow();
  const completion = completionOf(user, now);
  if (!completion || hiddenUntil > now) return null;
  const { missing, done, isPositionAlone, title, text } = completion;
  const total = PROFILE_ITEMS.length;
  return (
    <View style={styles.row}>
      <Touch
        label={`Profil incomplet : il manque ${missing.join(', ')}. ${done} sur ${total} champs complétés. Toucher pour compléter.`}
        onPress={isPositionAlone ? onPin : onComplete}
        style={[styles.banner, isPositionAlone && styles.urgent]}
      >
        <View style={layout.row}>
          <Icon name={isPositionAlone ? 'map-pin' : 'alert-circle'} size={20} />
          <Text style={[texts.medium, texts.accent, layout.fill]}>{title}</Text>
          <Icon name="chevron-right" size={18} />
        </View>
        {/* Below the icons and not between them: the longest text needs the width of a small phone. */}
        <OneLineText numberOfLines={2} style={texts.small}>
          {frenchSpacing(text)}
        </OneLineText>
        <View style={layout.row}>
          <View style={styles.track}>
            <View style={[styles.fill, { width: `${(done / total) * 100}%` }]} />
          </View>
          <Text style={texts.fine}>{`${done}/${total}`}</Text>
        </View>
      </Touch>
      <Touch
        label="Plus tard — masquer ce rappel"
        onPress={() => void postpone()}
        style={styles.later}
      >
        <Icon name="x" size={16} color={Colors.textMuted} />
        <Text style={texts.fine}>Plus tard</Text>
      </Touch>
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  banner: {
    flex: 1,
    gap: 2,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldCard,
  },
  urgent: { borderWidth: 2 },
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
