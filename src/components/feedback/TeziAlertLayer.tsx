import {
  createContext,
  useContext,
  useEffect,
  useId,
  type Dispatch,
  type SetStateAction,
} from 'react';

import type { TeziAlertDescription } from '../../feedback/TeziAlert';
import { Window } from '../sheets/Window';
import { TeziAlertContent } from './TeziAlertContent';

export interface OpenDialog extends TeziAlertDescription {
  key: number;
  /** Draws the dialog: the layer of the newest open Modal, or null for the app's own. */
  layer: string | null;
}

interface Dialogs {
  dialog: OpenDialog | null;
  layers: readonly string[];
  reduceMotion: boolean;
  setLayers: Dispatch<SetStateAction<readonly string[]>>;
  close: () => void;
}

export const TeziAlertContext = createContext<Dialogs | null>(null);

/**
 * Belongs inside every Modal: iOS shows a dialog over an open Modal only when it is drawn inside
 * it.
 */
export function TeziAlertLayer() {
  const id = useId();
  const setLayers = useContext(TeziAlertContext)?.setLayers;
  useEffect(() => {
    setLayers?.((others) => [...others, id]);
    return () => setLayers?.((others) => others.filter((other) => other !== id));
  }, [setLayers, id]);
  return <TeziAlertDialog layer={id} />;
}

export function TeziAlertDialog({ layer }: { layer: string | null }) {
  const context = useContext(TeziAlertContext);
  if (!context?.dialog) return null;

  const { dialog, layers } = context;
  const isLayerGone = dialog.layer !== null && !layers.includes(dialog.layer);
  const drawnBy = isLayerGone ? (layers.at(-1) ?? null) : dialog.layer;
  return layer === drawnBy ? <DialogWindow {...context} dialog={dialog} /> : null;
}

function DialogWindow({ dialog, close, reduceMotion }: Dialogs & { dialog: OpenDialog }) {
  const { key, layer: _, ...description } = dialog;
  return (
    <Window isOpen onBack={close} label={dialog.title ?? undefined}>
      <TeziAlertContent key={key} {...description} onClose={close} reduceMotion={reduceMotion} />
    </Window>
  );
}
