import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';

import type { InventoryScanItem } from '../../../api/cataloguing';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yHdr } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import type { RecentScan } from './useScans';

export const warningTint = {
  borderColor: 'rgba(139,69,19,0.3)',
  backgroundColor: 'rgba(139,69,19,0.05)',
};

const SHOWN_ITEMS = 10;

interface Props {
  recent: RecentScan[];
  items: InventoryScanItem[];
  onForget: (ts: number) => void;
}

/** The latest scans of this visit, then those of the whole session. */
export function ScanList({ recent, items, onForget }: Props) {
  const added = items.filter(({ status }) => status === 'created').length;
  return (
    <View style={styles.list}>
      <Text
        {...a11yHdr(2)}
        style={[texts.medium, texts.bold, styles.heading]}
      >{`Livres ajoutés (${added})`}</Text>
      <ScrollView
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.rows}
      >
        {recent.length + items.length === 0 && (
          <Text style={texts.fine}>Aucun scan pour le moment</Text>
        )}
        {recent.map(({ ts, isbn, title, status, copies, condition }) => (
          <ScanRow key={ts} isbn={isbn} title={title} status={status} onForget={() => onForget(ts)}>
            <Text style={texts.fine}>{`×${copies} · ${condition}`}</Text>
          </ScanRow>
        ))}
        {items.slice(0, SHOWN_ITEMS).map((item) => (
          <ScanRow key={`item ${item.id}`} {...item}>
            {item.author ? (
              <ShortText lines={1} style={texts.fine}>
                {item.author}
              </ShortText>
            ) : null}
            {item.error_message ? (
              <Text style={[texts.fine, styles.error]}>{item.error_message}</Text>
            ) : null}
          </ScanRow>
        ))}
      </ScrollView>
    </View>
  );
}

interface RowProps {
  isbn: string;
  title?: string | null;
  status: string;
  onForget?: () => void;
  children: ReactNode;
}

function lookOf(status: string) {
  if (status === 'created') return { icon: 'check-circle', color: Colors.green };
  if (status === 'duplicate') return { icon: 'alert-triangle', color: Colors.orange };
  return { icon: 'x-circle', color: Colors.red };
}

function ScanRow({ isbn, title, status, onForget, children }: RowProps) {
  const { icon, color } = lookOf(status);
  return (
    <View style={[styles.row, status !== 'created' && warningTint]}>
      <Icon name={icon} size={18} color={color} />
      <View style={styles.texts}>
        <ShortText lines={1} style={[texts.medium, styles.title]}>
          {title || `ISBN ${isbn}`}
        </ShortText>
        {children}
      </View>
      {onForget && (
        <IconTouchable
          name="x"
          size={16}
          color={Colors.textMuted}
          accessibilityLabel={`Retirer le scan ${isbn} de la liste`}
          onPress={onForget}
        />
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  list: { maxHeight: 200 },
  heading: { marginBottom: Spacing.xs },
  rows: { gap: Spacing.xs },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: 46,
    paddingLeft: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.sm,
    backgroundColor: Colors.bgCard,
  },
  texts: { flex: 1, paddingVertical: 4 },
  title: { fontSize: 13, lineHeight: 18 },
  error: { color: Colors.orange, ...texts.italic },
}));
