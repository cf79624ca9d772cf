import type { ReactNode } from 'react';
import { View } from 'react-native';

import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { a11yHdr } from '../../../platform/a11y';
import { OneLineText } from '../../../platform/views/OneLineText';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius } from '../../../theme/tokens';
import { distanceText } from '../../../utils/positions';

interface Props {
  picture: ReactNode;
  name: string;
  badges: ReactNode;
  distanceKm?: number | null;
  children: ReactNode;
}

export function RelayCard({ picture, name, badges, distanceKm, children }: Props) {
  const distance = distanceText(distanceKm);
  return (
    <Card style={styles.card}>
      <View style={styles.heading}>
        {picture}
        <View style={styles.texts}>
          <View {...a11yHdr(2)}>
            <OneLineText style={texts.strong}>{name}</OneLineText>
          </View>
          <View style={styles.badges}>
            {badges}
            {distance ? (
              <StatusBadge
                icon="navigation"
                label={distance}
                variant="gold"
                style={styles.distance}
              />
            ) : null}
          </View>
        </View>
      </View>
      {children}
    </Card>
  );
}

export function RelaySkeletonCard() {
  return (
    <Card style={styles.skeleton}>
      <View style={styles.heading}>
        <SkeletonBlock width={44} height={44} borderRadius={22} />
        <View style={styles.lines}>
          <SkeletonBlock width="60%" height={15} />
          <SkeletonBlock width="38%" height={11} />
        </View>
        <SkeletonBlock width={64} height={22} borderRadius={6} />
      </View>
      <SkeletonBlock width="75%" height={12} />
      <SkeletonBlock width="45%" height={12} />
      <View style={styles.buttons}>
        <SkeletonBlock width={90} height={36} borderRadius={Radius.md} />
        <SkeletonBlock width={70} height={36} borderRadius={Radius.md} />
      </View>
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 8 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 4 },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  distance: { marginLeft: 'auto' },
  skeleton: { gap: 12 },
  lines: { flex: 1, gap: 8 },
  buttons: { flexDirection: 'row', gap: 8 },
}));
