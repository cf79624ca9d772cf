import { Text, View } from 'react-native';

import { Card } from '../../../components/lists/Card';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { a11yHdr } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { FullSheet } from './FullSheet';
import { warningTint } from './warningTint';
import type { Summary } from './useInventory';

interface Props {
  summary: Summary;
  unknownIsbns: string[];
  onClose: () => void;
  onDone: () => void;
  onAddByHand: (isbn: string) => void;
}

/** What came of a session, and the books that remain to be added by hand. */
export function SummarySheet({ summary, unknownIsbns, onClose, onDone, onAddByHand }: Props) {
  const { stats, items } = summary;
  const created = items.filter(({ status }) => status === 'created');
  return (
    <FullSheet
      title="Récapitulatif"
      onClose={onClose}
      footer={<GoldButton label="Terminé" onPress={onDone} />}
    >
      <Card style={styles.card}>
        <Icon name="check-circle" size={40} color={Colors.green} style={styles.icon} />
        <Text style={styles.title}>Session finalisée</Text>
        <View style={styles.figures}>
          <Figure count={stats.total_scans} label="Scans" color={Colors.text} />
          <Figure count={stats.total_created} label="Créés" color={Colors.green} />
          <Figure count={stats.total_duplicates} label="Doublons" color={Colors.orange} />
          <Figure count={stats.total_errors} label="Erreurs" color={Colors.red} />
        </View>
      </Card>
      <Text {...a11yHdr(2)} style={styles.heading}>
        Livres ajoutés
      </Text>
      {created.map(({ id, title, author, isbn }) => (
        <Card key={id} style={styles.book}>
          <Text style={styles.bookTitle}>{title || 'Titre inconnu'}</Text>
          <Text style={styles.text}>{author || 'Auteur inconnu'}</Text>
          <Text style={styles.text}>{`ISBN : ${isbn}`}</Text>
        </Card>
      ))}
      {unknownIsbns.length > 0 && (
        <Text {...a11yHdr(2)} style={[styles.heading, { color: Colors.orange }]}>
          {`ISBN non reconnus (${unknownIsbns.length})`}
        </Text>
      )}
      {unknownIsbns.map((isbn) => (
        <Card key={isbn} style={[styles.unknown, warningTint]}>
          <Text style={styles.bookTitle}>{`ISBN : ${isbn}`}</Text>
          <OutlineButton
            label="Ajouter manuellement"
            accessibilityLabel={`Ajouter manuellement le livre ${isbn}`}
            onPress={() => onAddByHand(isbn)}
          />
        </Card>
      ))}
    </FullSheet>
  );
}

function Figure({ count, label, color }: { count: number; label: string; color: string }) {
  return (
    <View accessible accessibilityLabel={`${label} : ${count}`} style={styles.figure}>
      <Text style={[styles.count, { color }]}>{count}</Text>
      <Text style={styles.text}>{label}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12, marginBottom: 0 },
  icon: { alignSelf: 'center' },
  title: {
    color: Colors.text,
    fontFamily: Typography.serif,
    fontSize: 18,
    lineHeight: 25,
    textAlign: 'center',
  },
  figures: { flexDirection: 'row' },
  figure: { flex: 1, alignItems: 'center' },
  count: { fontFamily: Typography.sansBold, fontSize: 24, lineHeight: 32 },
  heading: { color: Colors.text, fontFamily: Typography.serif, fontSize: 17, lineHeight: 24 },
  book: { gap: 2, marginBottom: 0, padding: 12 },
  bookTitle: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 15, lineHeight: 21 },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  unknown: { gap: Spacing.sm, marginBottom: 0, padding: 12 },
}));
