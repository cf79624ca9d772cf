import type { ApiResponse } from '../../../api/client/api';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';
import { useSheetForm } from '../../../hooks/useSheetForm';
import { useStillOpen } from '../../../hooks/useStillHere';
import { haptic } from '../../../utils/haptic';
import { NETWORK_ERROR } from './entries';

const REFUSED = "Erreur lors de l'enregistrement";

type NamesOf<Values, Value> = {
  [Name in keyof Values]: Values[Name] extends Value ? Name : never;
}[keyof Values];

/** What the sheets for games, badges and rules share: each creates a record or edits one. */
export function useEntrySheet<Opening extends object, Values extends object>(
  opening: Opening | null,
  valuesOf: (opening: Opening | null) => Values,
  onClose: () => void,
) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const isStillOpen = useStillOpen(opening);
  const [form, change] = useSheetForm(opening, valuesOf);
  const isSending = isBusy();
  const set = (name: keyof Values, value: unknown) => change({ [name]: value } as Partial<Values>);
  return {
    form,
    isSending,
    text: (name: NamesOf<Values, string>) => ({
      value: form[name] as string,
      onChange: (text: string) => set(name, text),
      isSending,
    }),
    choice: <Name extends NamesOf<Values, string>>(name: Name) => ({
      chosen: form[name],
      disabled: isSending,
      onChoose: (key: Values[Name]) => {
        void haptic('select');
        set(name, key);
      },
    }),
    toggle: (name: NamesOf<Values, boolean>) => ({
      isOn: form[name] as boolean,
      disabled: isSending,
      onChange: (isOn: boolean) => {
        void haptic('light');
        set(name, isOn);
      },
    }),
    refuse: (reason: string) => {
      void haptic('error');
      showToast(reason, 'error');
    },
    submit: async (save: () => Promise<ApiResponse<unknown>>, done: string) => {
      const answer = await send(save, {
        done,
        refusal: REFUSED,
        failure: () => NETWORK_ERROR,
        feel: 'success',
      });
      if (answer && isStillOpen()) onClose();
    },
  };
}
