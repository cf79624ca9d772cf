import { ActivityIndicator, Text, View } from 'react-native';

import { ActionButton } from '../../../components/buttons/ActionButton';
import { Viewfinder } from '../../../components/camera/Viewfinder';
import { a11yLive } from '../../../utils/a11y';
import { CodeScanner } from '../../../platform/CodeScanner';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  /** Shares the page with the field for a typed code. */
  isSmall: boolean;
  isValidating: boolean;
  /** The camera waits until the member lets it go on. */
  isStuck: boolean;
  onCode: (text: string) => void;
  onScanAgain: () => void;
}

export function CodeCamera({ isSmall, isValidating, isStuck, onCode, onScanAgain }: Props) {
  const size = isSmall ? 148 : 220;
  return (
    <>
      <View style={[styles.picture, isSmall && styles.small]}>
        <CodeScanner codes={['qr']} onCode={onCode} />
        <Viewfinder
          width={size}
          height={size}
          color={Colors.gold}
          inside={
            <View
              {...a11yLive()}
              accessible={isValidating}
              style={[styles.window, isValidating && styles.waiting]}
            >
              {isValidating && (
                <>
                  <ActivityIndicator size="large" color="#FFFFFF" />
                  <Text style={styles.waitingText}>Vérification…</Text>
                </>
              )}
            </View>
          }
        />
      </View>
      <View style={styles.foot}>
        <Text style={styles.hint}>Alignez le QR code dans le cadre</Text>
        {isStuck && (
          <ActionButton icon="refresh-cw" label="Scanner à nouveau" onPress={onScanAgain} />
        )}
      </View>
    </>
  );
}

const styles = themedStyles(() => ({
  picture: { flexGrow: 1, overflow: 'hidden', backgroundColor: '#000000' },
  small: { flexGrow: 0, height: 180 },
  // The edge shows where the accent's corners do not: over a dark picture.
  window: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.6)',
  },
  waiting: { backgroundColor: 'rgba(0,0,0,0.7)' },
  waitingText: { color: '#FFFFFF', fontFamily: Typography.sansMedium, fontSize: 14 },
  foot: { alignItems: 'center', gap: Spacing.sm, padding: 12 },
  hint: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
}));
