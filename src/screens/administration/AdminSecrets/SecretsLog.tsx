import { FlatList, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import type { AuditLogEntry } from '../../../api/configuration';
import { Button } from '../../../components/buttons/Button';
import { EmptyState } from '../../../components/pages/EmptyState';
import { Layer } from '../../../components/sheets/Layer';
import { a11yHdr } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Spacing } from '../../../theme/tokens';
import { formatSecond } from '../../../utils/dates';

export type SecretsLogEntries = AuditLogEntry[];

export const SecretsLog = ({
  entries,
  onClose,
}: {
  entries: SecretsLogEntries | null;
  onClose: () => void;
}) => (
  <Layer
    visible={entries !== null}
    onClose={onClose}
    animation="slide"
    opaque
    label="Journal d'audit"
  >
    <SafeAreaView style={styles.page}>
      <View style={styles.head}>
        <Button look="outline" size="card" icon="x" label="Fermer" onPress={onClose} />
        <Text {...a11yHdr(1)} style={[texts.title, layout.fill]}>
          {"Journal d'audit"}
        </Text>
      </View>
      <FlatList
        data={entries ?? []}
        keyExtractor={({ id }, index) => String(id ?? index)}
        renderItem={({ item }) => <Entry entry={item} />}
        ListEmptyComponent={<EmptyState icon="clipboard" title="Aucune action enregistrée." />}
        contentContainerStyle={styles.rows}
      />
    </SafeAreaView>
  </Layer>
);

const Entry = ({ entry }: { entry: AuditLogEntry }) => (
  <View style={styles.card}>
    <View style={layout.columns}>
      <Text style={[texts.accent, styles.action]}>{entry.action}</Text>
      <Text style={texts.fine}>{formatSecond(entry.created_at)}</Text>
    </View>
    <Text style={texts.small}>
      {`Clé: ${entry.target_key ?? ''} • Par: ${entry.admin_name || entry.admin_email || ''}`}
    </Text>
    {entry.ip_address ? (
      <Text style={texts.small}>
        {'IP: '}
        <Text style={[texts.code, styles.address]}>{entry.ip_address}</Text>
      </Text>
    ) : null}
  </View>
);

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: Colors.bg },
  head: { flexDirection: 'row', alignItems: 'center', gap: Spacing.md, padding: Spacing.md },
  rows: { gap: Spacing.sm, padding: Spacing.md },
  card: {
    gap: 2,
    padding: 12,
    ...frame(),
  },
  action: { flex: 1, fontSize: 14 },
  address: { fontSize: 12 },
}));
