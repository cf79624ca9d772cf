import { ScrollView, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { a11yHdr } from '../../../utils/a11y';

const STEPS = [
  '1. Démarrez une session (optionnel : dépôt cible)',
  '2. Scannez chaque code-barres',
  "3. L'œuvre et l'exemplaire sont créés automatiquement",
  "4. Si l'ISBN est inconnu, saisie manuelle requise",
  '5. Finalisez pour obtenir un récapitulatif',
];

/** What an inventory is, while none is open. */
export function InventoryIntroduction({ onStart }: { onStart: () => void }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView contentContainerStyle={[styles.page, { paddingBottom: Spacing.lg + bottom }]}>
      <Card style={styles.card}>
        <Icon name="package" size={40} color={Colors.gold} style={styles.icon} />
        <Text {...a11yHdr(2)} style={[texts.heading, styles.centred]}>
          Aucune session active
        </Text>
        <Text style={[texts.muted, styles.centred]}>
          Démarrez une session pour scanner rapidement un lot de livres. Idéal pour inventorier un
          dépôt ou cataloguer une bibliothèque existante.
        </Text>
        <Button label="Démarrer une session" onPress={onStart} />
      </Card>
      <Card style={styles.card}>
        <Text {...a11yHdr(2)} style={texts.heading}>
          Comment ça marche ?
        </Text>
        {STEPS.map((step) => (
          <Text key={step} style={texts.muted}>
            {step}
          </Text>
        ))}
      </Card>
    </ScrollView>
  );
}

const styles = themedStyles(() => ({
  page: { gap: Spacing.md, padding: Spacing.md },
  card: { gap: 12, marginBottom: 0 },
  icon: { alignSelf: 'center' },
  centred: { textAlign: 'center' },
}));
