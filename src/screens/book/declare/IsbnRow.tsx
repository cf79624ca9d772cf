import { ActivityIndicator, Pressable, View } from 'react-native';

import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { Input } from '../../../components/Input';
import { a11yBtn } from '../../../feedback/a11y';
import { Icon, type IconName } from '../../../feedback/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import type { Declaration } from './useDeclaration';

/** The scanner closes first. */
const AFTER_SCAN = 100;

export function IsbnRow({ declaration }: { declaration: Declaration }) {
  const navigation = useAppNavigation();
  const { draft, change, lookUp, isLookingUp } = declaration;

  const onScanned = (isbn: string) => {
    change({ isbn });
    setTimeout(() => void lookUp(isbn), AFTER_SCAN);
  };
  return (
    <View style={styles.row}>
      <Input
        placeholder="ISBN (13 chiffres)"
        keyboardType="number-pad"
        value={draft.isbn}
        onChangeText={(isbn) => change({ isbn })}
        style={styles.field}
      />
      <SquareButton
        icon="camera"
        label="Scanner code-barres"
        onPress={() => navigation.navigate('IsbnScan', { onScanned })}
      />
      <SquareButton
        icon="search"
        label="Rechercher"
        isBusy={isLookingUp}
        onPress={() => void lookUp(draft.isbn)}
      />
    </View>
  );
}

interface SquareButtonProps {
  icon: IconName;
  label: string;
  isBusy?: boolean;
  onPress: () => void;
}

function SquareButton({ icon, label, isBusy = false, onPress }: SquareButtonProps) {
  return (
    <Pressable
      {...a11yBtn(label, { disabled: isBusy })}
      aria-busy={isBusy}
      disabled={isBusy}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      {isBusy ? (
        <ActivityIndicator size="small" color={Colors.gold} />
      ) : (
        <Icon name={icon} size={20} color={Colors.gold} />
      )}
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  field: { flex: 1, marginBottom: 0 },
  button: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  pressed: { opacity: 0.7 },
}));
