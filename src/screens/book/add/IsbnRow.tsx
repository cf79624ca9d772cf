import { View } from 'react-native';

import { Input } from '../../../components/Input';
import { themedStyles } from '../../../theme/themedStyles';
import { SquareButton } from './SquareButton';
import type { AddBook } from './useAddBook';

interface Props {
  isbn: AddBook['isbn'];
  accessibilityLabel: string;
  searchOnLeaving?: boolean;
}

export function IsbnRow({ isbn, accessibilityLabel, searchOnLeaving = false }: Props) {
  return (
    <View style={styles.row}>
      <Input
        accessibilityLabel={accessibilityLabel}
        placeholder="ex: 9782070360024"
        keyboardType="number-pad"
        value={isbn.text}
        onChangeText={isbn.change}
        onBlur={searchOnLeaving ? isbn.search : undefined}
        style={styles.field}
        inputStyle={styles.digits}
      />
      <SquareButton
        icon="camera"
        accessibilityLabel="Scanner le code-barres ISBN"
        onPress={isbn.scan}
      />
      <SquareButton
        icon="search"
        accessibilityLabel="Rechercher par ISBN"
        isBusy={isbn.isSearching}
        onPress={isbn.search}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: 6 },
  field: { flex: 1, marginBottom: 0 },
  // Thirteen digits have room on the smallest phones.
  digits: { fontSize: 14 },
}));
