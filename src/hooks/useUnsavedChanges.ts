import { useNavigation, usePreventRemove, type NavigationAction } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';

import { ask } from '../feedback/ask';
import { onHardwareBack } from '../platform/input/hardwareBack';
import { askBeforeTabCloses } from '../platform/input/tabClosing';
import { useClosePage } from './useClosePage';
import { useStillOpen } from './useStillHere';

interface Texts {
  title?: string;
  message?: string;
  confirmText?: string;
  cancelText?: string;
}

interface Form {
  isDirty: boolean;
  isSending: boolean;
}

/** Leaving the page does not stop the request. */
const SENDING: Texts = {
  title: "Quitter pendant l'envoi ?",
  message: "S'il échoue, ce que vous avez saisi sera perdu.",
};

interface FormNavigation {
  goBack: () => void;
  dispatch: (action: NavigationAction) => void;
  isFocused: () => boolean;
  addListener: (event: 'focus', listener: () => void) => () => void;
}

interface LeavingEvent {
  preventDefault?: () => void;
  data?: { action?: NavigationAction };
}

/** A tapped notification that opens a tab closes all pages, also a form beneath the visible one. */
const BENEATH = 'Ce que vous avez commencé sur une page précédente sera perdu.';

export function askToLeave(
  leave: () => void,
  page?: Pick<FormNavigation, 'isFocused'>,
  {
    title = 'Quitter sans sauvegarder ?',
    message = 'Vos modifications seront perdues.',
    confirmText: yes = 'Quitter',
    cancelText: no = 'Annuler',
  }: Texts = {},
) {
  const text = page?.isFocused() === false ? BENEATH : message;
  ask(title, text, { no, yes, onYes: leave, isDestructive: true, by: 'phone' });
}

/**
 * Asks before unsaved changes are lost by Android's back button or by closing the browser's tab. Pages use
 * `useLeaveGuard`, which covers all ways out.
 */
export function useUnsavedChanges(isDirty: boolean, texts?: Texts, navigation?: FormNavigation) {
  const isConfirmed = useRef(false);
  const isStillOpen = useStillOpen('form');

  useEffect(
    () =>
      navigation?.addListener('focus', () => {
        isConfirmed.current = false;
      }),
    [navigation],
  );

  const askFirst = (leave: () => void, isBack = true) =>
    askToLeave(
      () => {
        // A form that was saved meanwhile has closed: Back would now close the page beneath it.
        if (isBack && !isStillOpen()) return;
        isConfirmed.current = true;
        leave();
        // A form on a page beneath may ask too. If the member then stays, this form must ask again.
        isConfirmed.current = false;
      },
      navigation,
      texts,
    );

  const onBack = useEffectEvent(() => {
    // The form stays mounted under pages that it opens.
    if (isConfirmed.current || navigation?.isFocused() === false) return false;
    askFirst(() => navigation?.goBack());
    return true;
  });

  useEffect(() => {
    if (!isDirty) return;
    const stopListening = onHardwareBack(() => onBack());
    const stopAsking = askBeforeTabCloses();
    return () => {
      stopListening();
      stopAsking();
    };
  }, [isDirty]);

  const confirmExit = (event: LeavingEvent, from = navigation): boolean => {
    const leave = () => {
      const action = event.data?.action;
      if (action && from) from.dispatch(action);
      else from?.goBack();
    };
    if (isConfirmed.current || !isDirty) {
      // `usePreventRemove` has already stopped the navigation, so repeat it. "beforeRemove" has not.
      if (!event.preventDefault) leave();
      return false;
    }
    event.preventDefault?.();
    askFirst(leave, event.data?.action?.type !== 'NAVIGATE');
    return true;
  };

  const allowExit = () => {
    isConfirmed.current = true;
  };

  return { confirmExit, allowExit };
}

/**
 * Asks before a page with unsaved changes is left in any way, including iOS's swipe. The returned function
 * closes the page without asking, for use after saving.
 *
 *     const leave = useLeaveGuard(form);
 *     const save = async () => { if (await form.submit(…)) leave(); };
 */
export function useLeaveGuard({ isDirty, isSending }: Form, texts?: Texts): () => void {
  const question = isSending ? SENDING : texts;
  const { confirmExit, allowExit } = useUnsavedChanges(isDirty, question, useNavigation());
  usePreventRemove(isDirty, confirmExit);
  // Closing the browser's tab cancels the request.
  useEffect(() => (isSending ? askBeforeTabCloses() : undefined), [isSending]);
  const closePage = useClosePage();
  return () => {
    allowExit();
    closePage();
  };
}
