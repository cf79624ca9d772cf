import { Text, View } from 'react-native';

import type { InventoryScanItem } from '../../../api/cataloguing';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { WholeWords } from '../../../components/texts/WholeWords';
import { a11yHdr, a11yText } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { looksLikeIsbn } from '../IsbnScan/looksLikeIsbn';
import { FullPageSheet } from './FullPageSheet';
import { warningTint } from './ScanList';
import type { Summary } from './useInventory';

interface Props {
  summary: Summary | null;
  onClose: () => void;
  onDone: () => void;
  onAddByHand: (isbn: string) => void;
}

/** ISBNs for which no scan has found a book, not even a later one. */
function unknownIn(items: InventoryScanItem[]): string[] {
  const known = items
    .filter(({ title, status }) => title || status === 'duplicate')
    .map(({ isbn }) => isbn);
  const isbns = items.map(({ isbn }) => isbn).filter(looksLikeIsbn);
  return [...new Set(isbns)].filter((isbn) => !known.includes(isbn));
}

export function InventorySummary({ summary, onClose, onDone, onAddByHand }: Props) {
  const unknown = unknownIn(summary?.items ?? []);
  return (
    <FullPageSheet
      visible={!!summary}
      title="Récapitulatif"
      onClose={onClose}
      footer={<Button label="Terminé" onPress={onDone} />}
    >
      {summary && <Outcome {...summary} />}
      {unknown.length > 0 && (
        <Text {...a11yHdr(2)} style={[texts.heading, { color: Colors.orange }]}>
          {`ISBN non reconnus (${unknown.length})`}
        </Text>
      )}
      {unknown.map((isbn) => (
        <Card key={isbn} style={[styles.unknown, warningTint]}>
          <Text style={texts.strong}>{`ISBN : ${isbn}`}</Text>
          <Button
            look="outline"
            label="Ajouter manuellement"
            accessibilityLabel={`Ajouter manuellement le livre ${isbn}`}
            onPress={() => onAddByHand(isbn)}
          />
        </Card>
      ))}
    </FullPageSheet>
  );
}

function Outcome({ stats, items }: Summary) {
  const created = items.filter(({ status }) => status === 'created');
  return (
    <>
      <Card style={styles.card}>
        <Icon name="check-circle" size={40} color={Colors.green} style={styles.icon} />
        <Text style={[texts.heading, texts.centred]}>Session finalisée</Text>
        <View style={styles.figures}>
          <Figure count={stats.total_scans} label="Scans" color={Colors.text} />
          <Figure count={stats.total_created} label="Créés" color={Colors.green} />
          <Figure count={stats.total_duplicates} label="Doublons" color={Colors.orange} />
          <Figure count={stats.total_errors} label="Erreurs" color={Colors.red} />
        </View>
      </Card>
      <Text {...a11yHdr(2)} style={texts.heading}>
        Livres ajoutés
      </Text>
      {created.map(({ id, title, author, isbn }) => (
        <Card key={id} style={styles.book}>
          <Text style={texts.strong}>{title || 'Titre inconnu'}</Text>
          <Text style={texts.small}>{author || 'Auteur inconnu'}</Text>
          <Text style={texts.small}>{`ISBN : ${isbn}`}</Text>
        </Card>
      ))}
    </>
  );
}

interface FigureProps {
  count?: number;
  label: string;
  color: string;
}

function Figure({ count = 0, label, color }: FigureProps) {
  return (
    <View {...a11yText(`${label} : ${count}`)} style={styles.figure}>
      <Text style={[styles.count, { color }]}>{count}</Text>
      <WholeWords style={texts.small}>{label}</WholeWords>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12, marginBottom: 0 },
  icon: { alignSelf: 'center' },
  figures: { flexDirection: 'row' },
  figure: { flex: 1, alignItems: 'center' },
  count: { fontFamily: Typography.sansBold, fontSize: 24, lineHeight: 32 },
  book: { gap: 2, marginBottom: 0, padding: 12 },
  unknown: { gap: Spacing.sm, marginBottom: 0, padding: 12 },
}));
