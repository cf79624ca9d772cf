import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { SessionStatus } from '../../../api/livingBooks';
import { Button } from '../../../components/buttons/Button';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { Layer } from '../../../components/sheets/Layer';
import { a11yHdr } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { SessionStatusBadge } from '../shared/SessionStatusBadge';

interface Props {
  visible: boolean;
  token?: string | null;
  status?: SessionStatus;
  onClose: () => void;
}

const TITLE = 'Mon jeton de session';

export function QrModal({ visible, token, status, onClose }: Props) {
  const { bottom } = useSafeAreaInsets();
  return (
    <Layer visible={visible} onClose={onClose} animation="fade" label={TITLE}>
      <View style={[styles.veil, { paddingBottom: Spacing.md + bottom }]}>
        <View onAccessibilityEscape={onClose} style={styles.card}>
          <View style={styles.head}>
            <Text {...a11yHdr()} style={[texts.title, layout.fill]}>
              {TITLE}
            </Text>
            <IconTouchable
              name="x"
              size={20}
              color={Colors.textMuted}
              accessibilityLabel="Fermer"
              onPress={onClose}
            />
          </View>
          <View style={styles.picture}>
            <Icon name="scan-line" size={64} />
          </View>
          <Text style={[texts.muted, texts.centred]}>
            Présentez ce jeton au livre vivant à votre session pour confirmer votre présence.
          </Text>
          <Text selectable numberOfLines={2} style={[texts.title, styles.token]}>
            {token || '—'}
          </Text>
          <View style={layout.row}>
            <Text style={texts.small}>Statut :</Text>
            <SessionStatusBadge status={status} />
          </View>
          <Button label="Fermer" onPress={onClose} style={styles.wide} />
        </View>
      </View>
    </Layer>
  );
}

const styles = themedStyles(() => ({
  veil: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'flex-end',
    padding: Spacing.md,
    backgroundColor: 'rgba(0,0,0,0.5)',
  },
  card: {
    alignItems: 'center',
    gap: Spacing.md,
    width: '100%',
    maxWidth: 448,
    padding: Spacing.md,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  head: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  picture: {
    width: 120,
    height: 120,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  token: { ...texts.accent, letterSpacing: 2, textAlign: 'center' },
  wide: { alignSelf: 'stretch' },
}));
