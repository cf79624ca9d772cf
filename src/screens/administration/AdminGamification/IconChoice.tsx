import { Chip } from '../../../components/inputs/Chip';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { oneOf } from './entryRules';

interface Props<Name extends string> {
  icons: readonly Name[];
  chosen: string;
  disabled: boolean;
  onChoose: (icon: Name) => void;
}

export const IconChoice = <Name extends string>({
  icons,
  chosen,
  disabled,
  onChoose,
}: Props<Name>) => (
  <ChipGroup title="Icône" role="radio">
    {icons.map((icon) => (
      <Chip
        key={icon}
        role="radio"
        icon={icon}
        active={icon === oneOf(icons, chosen)}
        disabled={disabled}
        accessibilityLabel={`Icône ${icon}`}
        onPress={() => onChoose(icon)}
      />
    ))}
  </ChipGroup>
);
