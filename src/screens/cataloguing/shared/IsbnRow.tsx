import { View } from 'react-native';

import { themedStyles } from '../../../theme/themedStyles';
import { IsbnInput } from './IsbnInput';
import { SquareButton } from './SquareButton';

export interface IsbnSearch {
  text: string;
  change: (text: string) => void;
  search: () => void;
  /** Opens the camera, which fills in and looks up the ISBN that it reads. */
  scan: () => void;
  isSearching: boolean;
}

interface Props {
  isbn: IsbnSearch;
  accessibilityLabel: string;
  placeholder?: string;
  scanLabel?: string;
  searchLabel?: string;
  searchOnLeaving?: boolean;
}

export function IsbnRow({
  isbn,
  accessibilityLabel,
  placeholder = 'ex: 9782070360024',
  scanLabel = 'Scanner le code-barres ISBN',
  searchLabel = 'Rechercher par ISBN',
  searchOnLeaving = false,
}: Props) {
  return (
    <View style={styles.row}>
      <IsbnInput
        accessibilityLabel={accessibilityLabel}
        placeholder={placeholder}
        returnKeyType="search"
        value={isbn.text}
        onChangeText={isbn.change}
        {...(searchOnLeaving ? { onBlur: isbn.search } : { onSubmitEditing: isbn.search })}
        style={styles.field}
        inputStyle={styles.digits}
      />
      <SquareButton icon="camera" accessibilityLabel={scanLabel} onPress={isbn.scan} />
      <SquareButton
        icon="search"
        accessibilityLabel={searchLabel}
        isBusy={isbn.isSearching}
        onPress={isbn.search}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  field: { flex: 1, marginBottom: 0 },
  // Thirteen digits fit on the smallest phones.
  digits: { paddingHorizontal: 10 },
}));
