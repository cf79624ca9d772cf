import { ScrollView, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Card } from '../../../components/lists/Card';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { a11yHdr } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

const STEPS = [
  '1. Démarrez une session (optionnel : dépôt cible)',
  '2. Scannez chaque code-barres',
  "3. L'œuvre et l'exemplaire sont créés automatiquement",
  "4. Si l'ISBN est inconnu, saisie manuelle requise",
  '5. Finalisez pour obtenir un récapitulatif',
];

interface Props {
  onBack: () => void;
  onStart: () => void;
}

/** What an inventory is, while none is open. */
export function Introduction({ onBack, onStart }: Props) {
  const { t } = useLanguage();
  const { bottom } = useSafeAreaInsets();
  return (
    <>
      <ScreenHeader title={t('admin.inventory.title')} onBack={onBack} showBell={false} />
      <ScrollView contentContainerStyle={[styles.page, { paddingBottom: Spacing.lg + bottom }]}>
        <Card style={styles.card}>
          <Icon name="package" size={40} color={Colors.gold} style={styles.icon} />
          <Text {...a11yHdr(2)} style={[styles.title, styles.centred]}>
            Aucune session active
          </Text>
          <Text style={[styles.text, styles.centred]}>
            Démarrez une session pour scanner rapidement un lot de livres. Idéal pour inventorier un
            dépôt ou cataloguer une bibliothèque existante.
          </Text>
          <GoldButton label="Démarrer une session" onPress={onStart} />
        </Card>
        <Card style={styles.card}>
          <Text {...a11yHdr(2)} style={styles.title}>
            Comment ça marche ?
          </Text>
          {STEPS.map((step) => (
            <Text key={step} style={styles.text}>
              {step}
            </Text>
          ))}
        </Card>
      </ScrollView>
    </>
  );
}

const styles = themedStyles(() => ({
  page: { gap: Spacing.md, padding: Spacing.md },
  card: { gap: 12, marginBottom: 0 },
  icon: { alignSelf: 'center' },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 18, lineHeight: 25 },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14, lineHeight: 21 },
  centred: { textAlign: 'center' },
}));
