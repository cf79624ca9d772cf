import type { NotificationSwitch, Preferences, PrivacySwitch } from '../../../api/preferences';
import { SwitchRow } from '../../../components/inputs/SwitchRow';
import type { IconName } from '../../../theme/iconName';

type Name = NotificationSwitch | PrivacySwitch;

export interface TabProps {
  shown: Preferences;
  onChange: (changes: Partial<Preferences>, pauseMs?: number) => void;
}

interface Props extends TabProps {
  rows: [name: Name, icon: IconName, label: string, hint: string][];
}

export const PreferenceSwitches = ({ rows, shown, onChange }: Props) =>
  rows.map(([name, icon, label, hint]) => (
    <SwitchRow
      key={name}
      icon={icon}
      label={label}
      hint={hint}
      isOn={!!shown[name]}
      onChange={(isOn) => onChange({ [name]: isOn ? 1 : 0 })}
    />
  ));
