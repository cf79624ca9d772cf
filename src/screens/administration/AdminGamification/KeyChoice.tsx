import { ChipGroup } from '../../../components/inputs/ChipGroup';

interface Props<Key extends string> {
  title: string;
  /** What a screen reader says before each key; the title unless said. */
  spoken?: string;
  keys: readonly Key[];
  colorOf?: (key: Key) => string;
  chosen: Key;
  disabled: boolean;
  onChoose: (key: Key) => void;
}

/** The service's own words: whoever defines games knows them. */
export const KeyChoice = <Key extends string>({
  title,
  spoken = title,
  keys,
  colorOf,
  chosen,
  disabled,
  onChoose,
}: Props<Key>) => (
  <ChipGroup
    title={title}
    isRow
    role="radio"
    options={keys.map((key) => ({
      key,
      label: key,
      color: colorOf?.(key),
      accessibilityLabel: `${spoken} ${key}`,
    }))}
    chosen={chosen}
    disabled={disabled}
    onPress={onChoose}
  />
);
