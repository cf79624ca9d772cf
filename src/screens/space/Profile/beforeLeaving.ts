import { createContext, useContext } from 'react';

export const BeforeLeaving = createContext<(leave: () => void) => void>((leave) => leave());

/**
 * For what would lose the profile's unsaved entries, such as a choice of theme, which builds the
 * whole app anew: asks the member first where there are any, else goes on at once. `signOut` of the
 * account actions has been through it already.
 *
 *     const beforeLeaving = useBeforeLeaving();
 *     onPress={() => beforeLeaving(() => setMode('sapin'))}
 */
export const useBeforeLeaving = () => useContext(BeforeLeaving);
