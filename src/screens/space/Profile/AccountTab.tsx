import type { Ref } from 'react';
import type { View } from 'react-native';

import type { useAccountActions } from './useAccountActions';

/** The parts of the settings that the search jumps to. */
export type SettingsPart = 'appearance' | 'language' | 'security' | 'about';

interface Props {
  account: ReturnType<typeof useAccountActions>;
  onOpenPreview: () => void;
  refOf: (part: SettingsPart) => Ref<View>;
}

export const AccountTab: (props: Props) => null = () => null;
