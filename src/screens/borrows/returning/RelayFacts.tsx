import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { OpeningBadge } from '../../../components/notices/OpeningBadge';
import { ShortText } from '../../../components/texts/ShortText';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { OneLineText } from '../../../platform/views/OneLineText';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { distanceText } from '../../../utils/positions';
import type { Relay } from './useRelays';

const MARKS = { org: 'home', depot: 'map-pin', member: 'user' };

interface Props {
  relay: Relay;
  /** Not always the relay's own kind: `RelayAvailabilitySheet` shows the head office as a member. */
  kind: Relay['kind'];
  end?: ReactNode;
}

export function RelayFacts({ relay, kind, end }: Props) {
  const { t } = useLanguage();
  const isMember = kind === 'member';
  const place = [
    t(isMember ? 'borrows.relay_avail_member' : 'borrows.relay_avail_depot'),
    relay.city,
    distanceText(relay.distance_km),
  ];
  return (
    <>
      <View style={styles.heading}>
        <View style={[styles.mark, isMember && styles.memberMark]}>
          <Icon name={MARKS[kind]} size={18} color={isMember ? Colors.info : Colors.gold} />
        </View>
        <OneLineText style={[texts.strong, styles.name]}>{relay.name}</OneLineText>
        {end}
      </View>
      <ShortText lines={1} shrinks style={texts.small}>
        {kind === 'org' ? t('borrows.return_sheet_seat_sub') : place.filter(Boolean).join(' · ')}
      </ShortText>
      {kind !== 'org' && <Opening {...relay} />}
    </>
  );
}

function Opening({ status, hoursText, nextWindowLabel: when }: Relay) {
  const { t } = useLanguage();
  return (
    <View style={styles.opening}>
      <View style={styles.line}>
        {hoursText && <OneLineText style={[texts.small, styles.part]}>{hoursText}</OneLineText>}
        {when && (
          <Text style={[texts.small, styles.part, styles.next]}>
            {t('borrows.relay_avail_opens_at', { when })}
          </Text>
        )}
        <OpeningBadge status={status} />
      </View>
      {status === 'appointment' && (
        <Text style={[texts.small, styles.hint]}>{t('borrows.relay_avail_rdv_hint')}</Text>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  heading: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  mark: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
  memberMark: { backgroundColor: Colors.blueBg },
  name: { flex: 1 },
  opening: { gap: Spacing.xs },
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: 10,
    rowGap: Spacing.xs,
  },
  part: { flexGrow: 1, flexShrink: 1 },
  next: { color: Colors.orange },
  hint: { color: Colors.gold },
}));
