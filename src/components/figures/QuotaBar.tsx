import { Text, View } from 'react-native';

import { useAnnouncement } from '../../hooks/useAnnouncement';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { counted } from '../../utils/counted';
import { Icon } from '../icons/Icon';

const WARNING = "Limite atteinte — retournez un livre avant d'en emprunter un nouveau.";

interface Props {
  count: number;
  limit: number;
}

export function QuotaBar({ count, limit }: Props) {
  const isReached = count >= limit;
  useAnnouncement(isReached && WARNING);
  const name = isReached
    ? `Limite atteinte : ${counted(count, 'emprunt')} sur ${limit}. Retournez un livre pour continuer.`
    : `${counted(count, 'emprunt actif')} sur ${limit} maximum.`;
  const fill = isReached ? Colors.danger : count === limit - 1 ? Colors.warning : Colors.gold;

  return (
    <View style={[styles.box, isReached && styles.boxReached]}>
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={name}
        aria-valuemin={0}
        aria-valuemax={limit}
        aria-valuenow={count}
        aria-valuetext={`${count} sur ${limit}`}
      >
        <View style={styles.heading}>
          <Text style={styles.title}>Emprunts simultanés</Text>
          <Text style={[styles.figure, isReached && styles.figureReached]}>
            {`${count} / ${limit}`}
          </Text>
        </View>
        <View style={styles.track}>
          <View
            testID="fill"
            style={[
              styles.fill,
              { width: isReached ? '100%' : `${(count / limit) * 100}%`, backgroundColor: fill },
            ]}
          />
        </View>
      </View>
      {isReached && (
        <View role="alert" aria-live="assertive" style={styles.warning}>
          <Icon name="alert-triangle" size={14} color={Colors.danger} />
          <Text style={styles.warningText}>{WARNING}</Text>
        </View>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  box: {
    gap: Spacing.sm,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldCard,
  },
  boxReached: { borderColor: Colors.dangerBorder, backgroundColor: Colors.dangerCard },
  heading: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: Spacing.sm,
    marginBottom: Spacing.sm,
  },
  title: { flexShrink: 1, color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 13 },
  figure: { color: Colors.gold, fontFamily: Typography.sansBold, fontSize: 13 },
  figureReached: { color: Colors.danger },
  track: {
    height: 6,
    overflow: 'hidden',
    borderRadius: 3,
    backgroundColor: Colors.borderFaint,
  },
  fill: { height: '100%', borderRadius: 3 },
  warning: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  warningText: { flex: 1, color: Colors.danger, fontFamily: Typography.sans, fontSize: 13 },
}));
