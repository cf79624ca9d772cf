import { ChipGroup } from '../../../components/inputs/ChipGroup';

interface Props<Key extends string> {
  title: string;
  /** Spoken before each key, in place of `title`. */
  spoken?: string;
  keys: readonly Key[];
  colorOf?: (key: Key) => string;
  chosen: Key;
  disabled: boolean;
  onChoose: (key: Key) => void;
}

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
