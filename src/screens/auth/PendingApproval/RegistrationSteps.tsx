import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';

/** How far a registration is that waits for its approval. */
export function RegistrationSteps() {
  return (
    <View style={styles.steps}>
      <DoneStep label="Inscription créée" />
      <DoneStep label="Numéro vérifié" />
      <View style={styles.step}>
        <Icon name="loader" size={18} />
        <Text style={styles.label}>Validation admin</Text>
        <Text style={styles.current}>en cours…</Text>
      </View>
      <View style={styles.step}>
        <Icon name="clock" size={18} color={Colors.textFaint} />
        <Text style={[styles.label, styles.toCome]}>Compte activé</Text>
      </View>
    </View>
  );
}

function DoneStep({ label }: { label: string }) {
  return (
    <View style={styles.step}>
      <Icon name="check" size={18} color={Colors.green} />
      <Text style={styles.label}>{label}</Text>
      <Icon name="check" size={14} color={Colors.green} />
    </View>
  );
}

const styles = themedStyles(() => ({
  steps: { gap: 12 },
  step: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 1, fontFamily: Typography.sans, fontSize: 14, color: Colors.text },
  toCome: { color: Colors.textFaint },
  current: { fontFamily: Typography.sansMedium, fontSize: 13, color: Colors.gold },
}));
