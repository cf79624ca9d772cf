import { useEffect } from 'react';
import { Text } from 'react-native';

import { tellChanged } from '../../api/client/reloads';
import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing } from '../../theme/tokens';
import { shortMoment } from '../../utils/dates';
import { Card } from '../lists/Card';

interface Props {
  label: string;
  code: string;
  expiresAt?: string | null;
  /** "large" for a code that is read out or typed, "dark" for one that must not be missed. */
  look?: 'plain' | 'large' | 'dark';
}

export function CodeCard({ label, code, expiresAt, look = 'plain' }: Props) {
  const end = shortMoment(expiresAt);
  // The service does not say when another phone has read the code: pages load again once the card closes.
  useEffect(() => () => tellChanged('loans', 'copies', 'transfers'), []);
  const ink = look === 'dark' && styles.ink;
  return (
    <Card style={[styles.card, look === 'dark' && styles.dark]}>
      <Text style={[look === 'large' ? texts.label : texts.small, ink]}>{label}</Text>
      <Text selectable style={[texts.code, styles.code, look === 'large' && styles.large, ink]}>
        {code}
      </Text>
      {end ? <Text style={[texts.small, ink]}>{`Valide jusqu'au ${end}`}</Text> : null}
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { alignSelf: 'stretch', alignItems: 'center', gap: Spacing.xs },
  dark: { backgroundColor: Colors.text },
  ink: { color: Colors.bg },
  // Stretched, so that browsers wrap a long code too.
  code: { alignSelf: 'stretch', textAlign: 'center' },
  large: { fontSize: 28, lineHeight: 36, letterSpacing: 6 },
}));
