import { useState } from 'react';
import { Text, View } from 'react-native';

import type { AuditLogEntry } from '../../../api/configuration';
import { Icon } from '../../../components/icons/Icon';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { Notice } from '../../../components/notices/Notice';
import { ListPage } from '../../../components/pages/ListPage';
import { ShortText } from '../../../components/texts/ShortText';
import { tint } from '../../../theme/palettes';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Spacing } from '../../../theme/tokens';
import { formatDateTime } from '../../../utils/dates';
import { AUDIT_FILTERS, actionLook } from './auditActions';
import { useAuditLog } from './useAuditLog';

export function AdminAuditLogScreen() {
  const [filter, setFilter] = useState('all');
  const { list, source, isSuperAdmin } = useAuditLog(filter);
  return (
    <ListPage
      right={false}
      list={list}
      keyOf={({ id }, index) => String(id ?? index)}
      renderItem={({ item }) => <Entry entry={item} />}
      empty={{
        icon: 'clipboard',
        title: 'Aucune action enregistrée',
        subtitle: 'Les actions sensibles des administrateurs apparaîtront ici.',
      }}
      contentContainerStyle={layout.stack}
    >
      {source === 'secrets' && (
        <Notice
          tone="info"
          icon="info"
          text="Affichage des actions secrets uniquement. Journal global à venir."
          style={styles.notice}
        />
      )}
      {source === 'empty' && !isSuperAdmin && (
        <Notice
          tone="neutral"
          icon="info"
          text="Journal d'audit non disponible pour votre rôle. L'accès complet nécessite le rôle super_admin."
          style={styles.notice}
        />
      )}
      <ChipGroup
        title="Filtres"
        isTitleHidden
        isRow
        look="filled"
        role="tab"
        options={AUDIT_FILTERS}
        chosen={filter}
        onPress={setFilter}
        rowStyle={styles.filters}
      />
    </ListPage>
  );
}

function Entry({ entry }: { entry: AuditLogEntry }) {
  const { label, icon, color: token } = actionLook(entry.action);
  const color = Colors[token] as string;
  const admin = entry.admin_name || entry.admin_email || `Admin #${entry.admin_id ?? '?'}`;
  return (
    <View style={styles.card}>
      <View style={[styles.disc, { backgroundColor: tint(color, 0.08) }]}>
        <Icon name={icon} size={18} color={color} />
      </View>
      <View style={layout.lines}>
        <View style={styles.head}>
          <Text style={[texts.strong, layout.shrink]}>{label}</Text>
          <Text style={[texts.fine, styles.date]}>{formatDateTime(entry.created_at)}</Text>
        </View>
        <Text style={texts.small}>{admin}</Text>
        {entry.target_key ? (
          <ShortText lines={1} style={texts.fine}>{`Cible : ${entry.target_key}`}</ShortText>
        ) : null}
        {entry.ip_address ? <Text style={texts.fine}>{`IP : ${entry.ip_address}`}</Text> : null}
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  notice: { marginHorizontal: Spacing.md, marginBottom: Spacing.sm },
  filters: { paddingHorizontal: Spacing.md },
  card: {
    flexDirection: 'row',
    gap: 12,
    padding: 12,
    ...frame(),
  },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 38,
    height: 38,
    borderRadius: 19,
  },
  head: { flexDirection: 'row', flexWrap: 'wrap', columnGap: Spacing.sm },
  date: { marginLeft: 'auto' },
}));
