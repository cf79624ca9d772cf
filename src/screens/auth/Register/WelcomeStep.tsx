import { Image, Text, View } from 'react-native';

import type { AssociationStats } from '../../../api/stats';
import { Card } from '../../../components/lists/Card';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { a11yHdr, a11yHidden } from '../../../utils/a11y';
import { settings } from '../../../settings';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { WordDivider } from '../shared/WordDivider';
import { shortCount } from './shortCount';

interface Props {
  stats: AssociationStats;
  onRegister: () => void;
  onSignIn: () => void;
}

export function WelcomeStep({ stats, onRegister, onSignIn }: Props) {
  return (
    <>
      <View style={styles.hero}>
        <Image
          source={require('../../../../assets/logo.png')}
          style={styles.logo}
          accessibilityLabel="Logo Tezi Varandel"
        />
        <Text style={styles.name} {...a11yHdr()}>
          Tezi Varandel
        </Text>
        <Text style={styles.subtitle} {...a11yHidden}>
          {settings.subtitle}
        </Text>
      </View>
      <Card style={styles.card}>
        <Text style={styles.invitation}>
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
      <Figures stats={stats} />
    </>
  );
}

function Figures({ stats }: { stats: AssociationStats }) {
  const { books_count: books = 0, members_count: members = 0, exchanges_count: exchanges = 0 } = stats;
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
        <Text key={name} style={styles.figure} {...a11yHidden}>
          <Text style={styles.count}>{shortCount(count)}</Text> {name}
        </Text>
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  hero: { alignItems: 'center', gap: Spacing.xs },
  logo: { width: 96, height: 96, marginBottom: Spacing.sm },
  name: { fontFamily: Typography.serif, fontSize: 28, color: Colors.gold },
  subtitle: {
    fontFamily: Typography.sans,
    fontSize: 14,
    textAlign: 'center',
    color: Colors.textMuted,
  },
  card: { gap: Spacing.md, marginBottom: 0, padding: Spacing.lg },
  invitation: {
    fontFamily: Typography.sans,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: Colors.text,
  },
  figures: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: Spacing.md,
    rowGap: Spacing.xs,
  },
  figure: { fontFamily: Typography.sans, fontSize: 13, color: Colors.textMuted },
  count: { fontFamily: Typography.sansBold, color: Colors.gold },
}));
