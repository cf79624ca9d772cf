import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';

export function ApprovalTimeline() {
  return (
    <View>
      <Row label="Inscription créée" state="done" />
      <Row label="Numéro vérifié" state="done" />
      <Row label="Validation admin" state="active" />
      <Row label="Compte activé" state="toCome" isLast />
    </View>
  );
}

interface RowProps {
  label: string;
  state: 'done' | 'active' | 'toCome';
  isLast?: boolean;
}

function Row({ label, state, isLast = false }: RowProps) {
  const { text, background, frame } = colorsOf(state);
  return (
    <View style={styles.row}>
      <View style={styles.track}>
        <View style={[styles.marker, { backgroundColor: background, borderColor: frame }]}>
          <Icon name="help-circle" size={14} color={text} />
        </View>
        {!isLast && <View style={[styles.line, { backgroundColor: frame }]} />}
      </View>
      <Text style={[styles.label, { color: text }, state === 'active' && styles.strong]}>
        {label}
      </Text>
      {state === 'active' && <Text style={styles.current}>en cours…</Text>}
    </View>
  );
}

function colorsOf(state: RowProps['state']) {
  if (state === 'done') {
    return { text: Colors.success, background: Colors.successBg, frame: Colors.successBorder };
  }
  return state === 'active'
    ? { text: Colors.gold, background: Colors.goldBg, frame: Colors.goldBorder }
    : { text: Colors.textFaint, background: 'transparent', frame: Colors.borderFaint };
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: 12 },
  track: { alignItems: 'center' },
  marker: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: Radius.full,
  },
  line: { flexGrow: 1, width: 2, minHeight: 12 },
  label: {
    flex: 1,
    paddingTop: 4,
    paddingBottom: Spacing.sm,
    fontFamily: Typography.sans,
    fontSize: 14,
    lineHeight: 20,
  },
  strong: { fontFamily: Typography.sansBold },
  current: {
    paddingTop: 4,
    fontFamily: Typography.sansMedium,
    fontSize: 13,
    lineHeight: 20,
    color: Colors.gold,
  },
}));
