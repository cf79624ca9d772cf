import { Text, View } from 'react-native';

import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { layout, texts } from '../../../theme/texts';

interface Props<Key extends string | number> {
  label: string;
  spoken?: string;
  options: readonly (readonly [key: Key, label: string])[];
  chosen: Key | readonly Key[];
  onChoose: (key: Key) => void;
}

export const ChoiceLine = <Key extends string | number>({
  label,
  spoken,
  options,
  chosen,
  onChoose,
}: Props<Key>) => (
  <View style={layout.row}>
    <Text style={texts.small}>{label}</Text>
    <ChipGroup<Key>
      title={label}
      isTitleHidden
      isRow
      options={options.map(([key, name]) => ({
        key,
        label: name,
        accessibilityLabel: `${spoken ?? `${label} :`} ${name}`,
      }))}
      chosen={chosen}
      onPress={onChoose}
      style={layout.fill}
    />
  </View>
);
