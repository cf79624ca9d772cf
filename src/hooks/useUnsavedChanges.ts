import { useNavigation, usePreventRemove, type NavigationAction } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';

import { ask } from '../feedback/ask';
import { onHardwareBack } from '../platform/input/hardwareBack';
import { askBeforeTabCloses } from '../platform/input/tabClosing';
import { useClosePage } from './useClosePage';

interface Texts {
  title?: string;
  message?: string;
  confirmText?: string;
  cancelText?: string;
}

interface Form {
  isDirty: boolean;
  /** What is on its way to the service is not lost by leaving. */
  isSending: boolean;
}

interface FormNavigation {
  goBack: () => void;
  dispatch: (action: NavigationAction) => void;
  isFocused: () => boolean;
  addListener: (event: 'focus', listener: () => void) => () => void;
}

/** What both `usePreventRemove` and "beforeRemove" hand over. */
interface LeavingEvent {
  preventDefault?: () => void;
  data?: { action?: NavigationAction };
}

/**
 * Asks before a form with unsaved changes is left by the phone's back button or by closing the
 * browser's tab. A page is better off with `useLeaveGuard`, which knows every other way out.
 */
export function useUnsavedChanges(
  isDirty: boolean,
  {
    title = 'Quitter sans sauvegarder ?',
    message = 'Vos modifications seront perdues.',
    confirmText = 'Quitter',
    cancelText = 'Annuler',
  }: Texts = {},
  navigation?: FormNavigation,
) {
  const isConfirmed = useRef(false);

  useEffect(
    () =>
      navigation?.addListener('focus', () => {
        isConfirmed.current = false;
      }),
    [navigation],
  );

  const askToLeave = (leave: () => void) =>
    ask(title, message, {
      no: cancelText,
      yes: confirmText,
      onYes: () => {
        isConfirmed.current = true;
        leave();
      },
      isDestructive: true,
      by: 'phone',
    });

  const onBack = useEffectEvent(() => {
    // The form stays mounted, and listening, under the pages opened from it.
    if (isConfirmed.current || navigation?.isFocused() === false) return false;
    askToLeave(() => navigation?.goBack());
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

  /** Says whether the member was asked. */
  const confirmExit = (event: LeavingEvent, from = navigation): boolean => {
    const leave = () => {
      const action = event.data?.action;
      if (action && from) from.dispatch(action);
      else from?.goBack();
    };
    if (isConfirmed.current || !isDirty) {
      // `usePreventRemove` has already held the leaving, where "beforeRemove" only announces it.
      if (!event.preventDefault) leave();
      return false;
    }
    event.preventDefault?.();
    askToLeave(leave);
    return true;
  };

  /** Lets the next leaving pass, for what has just been saved. */
  const letGo = () => {
    isConfirmed.current = true;
  };

  return { confirmExit, letGo };
}

/**
 * Asks before a page with unsaved changes is left, whichever way: iOS's swipe included. Gives what
 * closes the page without a question once all is saved. It closes this page and no other, also
 * when the member has gone on to the next one.
 *
 *     const leave = useLeaveGuard(form);
 *     const save = async () => { if (await form.submit(…)) leave(); };
 */
export function useLeaveGuard({ isDirty, isSending }: Form, texts?: Texts): () => void {
  const wouldLose = isDirty && !isSending;
  const { confirmExit, letGo } = useUnsavedChanges(wouldLose, texts, useNavigation());
  usePreventRemove(wouldLose, confirmExit);
  // A browser drops a closed tab's requests.
  useEffect(() => (isSending ? askBeforeTabCloses() : undefined), [isSending]);
  const closePage = useClosePage();
  return () => {
    letGo();
    closePage();
  };
}
