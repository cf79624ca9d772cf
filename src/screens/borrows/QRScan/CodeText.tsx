import { setStringAsync } from 'expo-clipboard';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { Card } from '../../../components/lists/Card';
import { PageButton } from '../../../components/buttons/PageButton';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { shortMoment } from '../shared/shortDates';
import { MONOSPACED } from './monospaced';

interface Props {
  token: string;
  expiresAt?: string | null;
}

/** The code as a text, for whoever cannot scan it. */
export function CodeText({ token, expiresAt }: Props) {
  const [isCopied, setCopied] = useState(false);
  const end = shortMoment(expiresAt);

  const copy = async () => {
    await setStringAsync(token);
    setCopied(true);
    void haptic('success');
  };
  return (
    <View style={styles.block}>
      <Card style={styles.card}>
        <Text style={styles.caption}>Code de confirmation</Text>
        <Text selectable style={styles.token}>
          {token}
        </Text>
        {end ? <Text style={styles.end}>{`Valide jusqu'au ${end}`}</Text> : null}
      </Card>
      <PageButton
        icon={isCopied ? 'check' : 'copy'}
        label="Copier le code"
        accessibilityLabel="Copier le code de confirmation dans le presse-papier"
        look="outline"
        onPress={copy}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  block: { alignSelf: 'stretch', gap: 12 },
  card: { alignItems: 'center', gap: Spacing.xs, marginBottom: 0 },
  caption: { color: Colors.textMuted, fontFamily: Typography.sansMedium, fontSize: 13 },
  token: {
    color: Colors.text,
    fontFamily: MONOSPACED,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
  },
  end: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
}));
