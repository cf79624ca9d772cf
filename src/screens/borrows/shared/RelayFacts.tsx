import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { OneLineText } from '../../../platform/OneLineText';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { distanceText } from '../../../utils/distanceText';
import { OpeningBadge } from './OpeningBadge';
import type { Relay } from './relay';

const MARKS = { org: 'home', depot: 'map-pin', member: 'user' };

interface Props {
  relay: Relay;
  /** What it is shown as. */
  kind: Relay['kind'];
  /** At the end of the first line. */
  end?: ReactNode;
}

/** Who a relay is, and whether it is open when the member would come. */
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
        <OneLineText style={styles.name}>{relay.name}</OneLineText>
        {end}
      </View>
      <OneLineText style={styles.text}>
        {kind === 'org' ? t('borrows.return_sheet_seat_sub') : place.filter(Boolean).join(' · ')}
      </OneLineText>
      {kind !== 'org' && <Opening {...relay} />}
    </>
  );
}

/** On one line where there is room for it. */
function Opening({ status, hoursText, nextWindowLabel: when }: Relay) {
  const { t } = useLanguage();
  return (
    <View style={styles.opening}>
      <View style={styles.line}>
        {hoursText && <OneLineText style={[styles.text, styles.part]}>{hoursText}</OneLineText>}
        {when && (
          <Text style={[styles.next, styles.part]}>
            {t('borrows.relay_avail_opens_at', { when })}
          </Text>
        )}
        <OpeningBadge status={status} />
      </View>
      {status === 'appointment' && (
        <Text style={styles.hint}>{t('borrows.relay_avail_rdv_hint')}</Text>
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
  name: {
    flex: 1,
    color: Colors.text,
    fontFamily: Typography.sansBold,
    fontSize: 15,
    lineHeight: 20,
  },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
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
  next: { color: Colors.orange, fontFamily: Typography.sansMedium, fontSize: 13, lineHeight: 18 },
  hint: { color: Colors.gold, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
}));
