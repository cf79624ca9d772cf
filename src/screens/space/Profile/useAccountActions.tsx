import type { ReactNode } from 'react';

/** Leaving the account: for now, for a while, or for good. Each asks first. */
interface AccountActions {
  signOut: () => void;
  disable: () => void;
  remove: () => void;
  /** The forms that ask for the password: they stand in the page. */
  dialogs: ReactNode;
}

export const useAccountActions = (): AccountActions => ({
  signOut: () => undefined,
  disable: () => undefined,
  remove: () => undefined,
  dialogs: null,
});
