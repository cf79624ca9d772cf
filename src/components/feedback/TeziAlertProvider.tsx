import { useLayoutEffect, useState, type ReactNode } from 'react';

import { bindTeziAlert } from '../../feedback/TeziAlert';
import { useReduceMotion } from '../../platform/device/useReduceMotion';
import { TeziAlertContext, TeziAlertDialog, type OpenDialog } from './TeziAlertLayer';

let lastKey = 0;
const nextKey = () => (lastKey += 1);

export function TeziAlertProvider({ children }: { children: ReactNode }) {
  const [dialog, setDialog] = useState<OpenDialog | null>(null);
  const [layers, setLayers] = useState<readonly string[]>([]);
  const reduceMotion = useReduceMotion();

  // In the layout phase, so that pages may open a dialog as soon as they appear.
  useLayoutEffect(
    () =>
      bindTeziAlert((description) =>
        setDialog(description && { ...description, key: nextKey(), layer: layers.at(-1) ?? null }),
      ),
    [layers],
  );

  const close = () => setDialog(null);

  return (
    <TeziAlertContext value={{ dialog, layers, reduceMotion, setLayers, close }}>
      {children}
      <TeziAlertDialog layer={null} />
    </TeziAlertContext>
  );
}
