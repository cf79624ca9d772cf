import { useEffect, useRef, useState } from 'react';
import { FlatList, Text, View, type TextInput } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { SearchField } from '../../../components/inputs/SearchField';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { haptic } from '../../../utils/haptic';

/** A relay point has an `id`, a member a `uuid`. */
export interface PickerItem {
  id?: number | string;
  uuid?: string;
  name: string;
  address?: string | null;
  city?: string | null;
  sub?: string;
}

interface ListProps {
  items?: PickerItem[];
  selectedId?: number | string | null;
  onSelect: (item: PickerItem) => void;
  placeholder?: string;
}

interface Props extends ListProps {
  visible: boolean;
  onClose: () => void;
  title?: string;
}

/** Until this sheet has slid in, a browser gives the focus back to the sheet below. */
const FOCUS_AFTER_MS = 300;

const keyOf = ({ id, uuid }: PickerItem) => id ?? uuid;

export function ReceiverPickerModal({
  visible,
  onClose,
  title = 'Sélectionner',
  onSelect,
  ...list
}: Props) {
  const choose = (item: PickerItem) => {
    void haptic('light');
    onSelect(item);
    onClose();
  };
  return (
    <BottomSheet
      holdsList
      visible={visible}
      title={title}
      maxHeight="85%"
      closeLabel="Fermer"
      dimColor="rgba(0,0,0,0.5)"
      closesWithPage
      onClose={onClose}
    >
      <SearchedList {...list} onSelect={choose} />
    </BottomSheet>
  );
}

function SearchedList({
  items = [],
  selectedId,
  onSelect,
  placeholder = 'Rechercher…',
}: ListProps) {
  const { bottom } = useSafeAreaInsets();
  const field = useRef<TextInput>(null);
  const [search, setSearch] = useState('');
  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus(), FOCUS_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);

  const wanted = search.trim().toLowerCase();
  const shown = items.filter((item) =>
    [item.name, item.address, item.city, item.sub].some((text) =>
      text?.toLowerCase().includes(wanted),
    ),
  );
  const noneText =
    items.length === 0 ? 'Aucun récepteur disponible.' : `Aucun résultat pour « ${search} ».`;
  return (
    <View style={[styles.body, { paddingBottom: Spacing.md + bottom }]}>
      <SearchField
        ref={field}
        value={search}
        onChangeText={setSearch}
        placeholder={placeholder}
        accessibilityLabel={placeholder}
      />
      <Text style={texts.small}>
        {counted(shown.length, 'résultat')}
        {search ? ` pour « ${search} »` : ''}
      </Text>
      <FlatList
        data={shown}
        keyExtractor={(item) => String(keyOf(item))}
        renderItem={({ item }) => (
          <ChoiceRow
            look="plain"
            role="button"
            title={item.name}
            detail={[item.address, item.city, item.sub].filter(Boolean).join(' · ')}
            detailLines={1}
            isChosen={keyOf(item) === selectedId}
            onPress={() => onSelect(item)}
          />
        )}
        ListEmptyComponent={<Text style={[texts.muted, styles.none]}>{noneText}</Text>}
        keyboardShouldPersistTaps="handled"
        style={styles.list}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  body: { flexShrink: 1, gap: Spacing.sm, paddingHorizontal: Spacing.md },
  list: { flexGrow: 0, maxHeight: 350 },
  none: { padding: Spacing.lg, textAlign: 'center' },
}));
