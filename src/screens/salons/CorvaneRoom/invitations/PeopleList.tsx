import type { ReactNode } from 'react';
import { FlatList, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Roomy } from '../../../../components/texts/Roomy';
import { texts } from '../../../../theme/texts';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing } from '../../../../theme/tokens';
import { frenchSpacing } from '../../../../utils/frenchSpacing';

interface Row {
  uuid: string;
  name: string;
  detail?: string | null;
  button?: ReactNode;
}

interface Props {
  about: string;
  rows: Row[];
  empty: ReactNode;
}

export function PeopleList({ about, rows, empty }: Props) {
  const { bottom } = useSafeAreaInsets();
  return (
    <>
      <Text style={[texts.muted, styles.about]}>{frenchSpacing(about)}</Text>
      <FlatList
        data={rows}
        keyExtractor={({ uuid }) => uuid}
        renderItem={({ item: { name, detail, button } }) => (
          <View style={styles.row}>
            <Roomy style={styles.texts}>
              <Text style={texts.medium}>{name}</Text>
              {detail ? <Text style={texts.fine}>{detail}</Text> : null}
            </Roomy>
            {button}
          </View>
        )}
        ListEmptyComponent={
          <View style={styles.empty}>
            {typeof empty === 'string' ? <Text style={texts.muted}>{empty}</Text> : empty}
          </View>
        }
        style={styles.list}
        contentContainerStyle={[styles.rows, { paddingBottom: Spacing.md + bottom }]}
      />
    </>
  );
}

const styles = themedStyles(() => ({
  about: { paddingHorizontal: Spacing.md, paddingBottom: Spacing.sm },
  list: { flexGrow: 0, maxHeight: 400 },
  rows: { paddingHorizontal: Spacing.md },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: 60,
    paddingVertical: Spacing.sm,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
  },
  texts: { gap: 2 },
  empty: { alignItems: 'center', gap: Spacing.md, paddingVertical: Spacing.md },
}));
