import { createContext, useContext } from 'react';

export const BeforeLeaving = createContext<(leave: () => void) => void>((leave) => leave());

/**
 * Asks the member before something loses the profile's unsaved entries, such as a change of theme,
 * which builds the whole app anew. `signOut` of the account actions already asks.
 *
 *     const beforeLeaving = useBeforeLeaving();
 *     onPress={() => beforeLeaving(() => setMode('sapin'))}
 */
export const useBeforeLeaving = () => useContext(BeforeLeaving);
