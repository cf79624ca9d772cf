import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { oneOf } from './entryRules';

interface Props<Key extends string> {
  title: string;
  /** Spoken before each key, in place of `title`. */
  spoken?: string;
  keys: readonly Key[];
  colorOf?: (key: Key) => string;
  chosen: string;
  /** Shown as chosen in place of a key that is not offered; by default the first. */
  usual?: Key;
  disabled: boolean;
  onChoose: (key: Key) => void;
}

export const KeyChoice = <Key extends string>({
  title,
  spoken = title,
  keys,
  colorOf,
  chosen,
  usual,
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
    chosen={oneOf(keys, chosen, usual)}
    disabled={disabled}
    onPress={onChoose}
  />
);
