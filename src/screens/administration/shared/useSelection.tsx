import { useState } from 'react';
import { Text } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { layout, texts } from '../../../theme/texts';

/** Rows picked from a list to be dealt with together. Those that a filter hides stay picked. */
export function useSelection<Row>(keyOf: (row: Row) => string) {
  const [isOn, setOn] = useState(false);
  const [picked, setPicked] = useState<readonly Row[]>([]);
  const isPicked = (row: Row) => picked.some((each) => keyOf(each) === keyOf(row));
  return {
    isOn,
    picked,
    isPicked,
    pick: setPicked,
    toggle: (row: Row) =>
      setPicked((all) =>
        all.some((each) => keyOf(each) === keyOf(row))
          ? all.filter((each) => keyOf(each) !== keyOf(row))
          : [...all, row],
      ),
    start: () => setOn(true),
    stop: () => {
      setOn(false);
      setPicked([]);
    },
  };
}

interface SwitchProps {
  selection: Pick<ReturnType<typeof useSelection>, 'isOn' | 'start' | 'stop'>;
}

export const SelectionSwitch = ({ selection: { isOn, start, stop } }: SwitchProps) => (
  <Touch
    label={isOn ? 'Annuler la sélection' : 'Mode sélection multiple'}
    onPress={isOn ? stop : start}
    style={layout.tap}
  >
    <Text maxFontSizeMultiplier={1.4} style={texts.link}>
      {isOn ? 'Annuler' : 'Sélectionner'}
    </Text>
  </Touch>
);
