import { Text, View } from 'react-native';

import { stats } from '../../../api/stats';
import { buildSettings } from '../../../buildSettings';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { Logo } from '../../../components/icons/Logo';
import { Card } from '../../../components/lists/Card';
import { useRecord } from '../../../hooks/useRecord';
import { a11yHdr, a11yHidden } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { WordDivider } from '../shared/WordDivider';

interface Props {
  onRegister: () => void;
  onSignIn: () => void;
}

export function WelcomeStep({ onRegister, onSignIn }: Props) {
  return (
    <>
      <View style={styles.hero}>
        <Logo style={styles.logo} />
        <Text style={[texts.pageTitle, styles.name]} {...a11yHdr()}>
          Tezi Varandel
        </Text>
        <Text style={[texts.muted, texts.centred]} {...a11yHidden}>
          {buildSettings.subtitle}
        </Text>
      </View>
      <Card style={styles.card}>
        <Text style={[texts.body, texts.centred]}>
          Rejoignez la communauté malgache du partage de livres. Empruntez, prêtez, échangez autour
          de vous.
        </Text>
        <GoldButton
          label="Créer un compte"
          accessibilityLabel="Créer un nouveau compte Tezi Varandel"
          onPress={onRegister}
        />
        <WordDivider word="ou" />
        <OutlineButton
          label="Se connecter"
          accessibilityLabel="Me connecter à mon compte existant"
          onPress={onSignIn}
        />
      </Card>
      <Figures />
    </>
  );
}

export function shortCount(count?: number): string {
  if (!count) return '0';
  return count >= 1000 ? `${(count / 1000).toFixed(1)}k` : String(count);
}

/** Empty until the figures have come: "0 livres" would be false. */
function Figures() {
  const { data } = useRecord(['association'], stats.association);
  if (!data) return <View style={styles.figures} />;
  const {
    books_count: books = 0,
    members_count: members = 0,
    exchanges_count: exchanges = 0,
  } = data;
  const figures = [
    [books, 'livres'],
    [members, 'membres'],
    [exchanges, 'échanges'],
  ] as const;
  return (
    <View
      accessible
      role="group"
      accessibilityLabel={`${books} livres disponibles, ${members} membres actifs, ${exchanges} échanges réalisés`}
      style={styles.figures}
    >
      {figures.map(([count, name]) => (
        <Text key={name} style={texts.small} {...a11yHidden}>
          <Text style={texts.accent}>{shortCount(count)}</Text> {name}
        </Text>
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  hero: { alignItems: 'center', gap: Spacing.xs },
  logo: { width: 96, height: 96, marginBottom: Spacing.sm },
  name: { fontSize: 28, lineHeight: 36, color: Colors.gold, textAlign: 'center' },
  card: { gap: Spacing.md, marginBottom: 0, padding: Spacing.lg },
  figures: {
    minHeight: 19,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: Spacing.md,
    rowGap: Spacing.xs,
  },
}));
