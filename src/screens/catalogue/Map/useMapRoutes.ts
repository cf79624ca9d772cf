/*
 * Turns the navigation messages of the map page into moves to the app's screens. The caller
 * supplies the loaded depots, from which a depot's name is looked up.
 */
import { CommonActions } from '@react-navigation/native';

import type { MapDepot } from '../../../api/places';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import type { NavMessage } from '../../../components/map/mapMessages';

/** Where the buttons of the map's popups lead. */
export function useMapRoutes(depots: MapDepot[]) {
  const navigation = useAppNavigation();

  // A null or empty copy is left out of the params altogether, so the target screen sees no such
  // key.
  const openBook = (bookUuid: string, copyUuid?: string | null) =>
    navigation.navigate('BookDetail', { bookUuid, ...(copyUuid && { copyUuid }) });

  const follow = ({ type, id = '', copyId }: NavMessage) => {
    switch (type) {
      case 'book':
        return openBook(id, copyId);
      case 'member':
        return navigation.navigate('UserProfile', { userUuid: id });
      case 'relay':
        return navigation.navigate('RelayMembers', { relayUuid: id });
      case 'depot': {
        // The message carries the id as text, so a depot with id 7 is found by "7". If it is not
        // in the list, the screen opens with the id alone.
        const depotName = depots.find((depot) => String(depot.id) === id)?.name;
        const params = { depotId: id, ...(depotName && { depotName }) };
        return navigation.dispatch(CommonActions.navigate('DepotBooks', params));
      }
      case 'tezi': {
        // What an earlier way to the page asked for would be applied anew.
        const before = { initialSearch: undefined, genre: undefined };
        const params = { ...before, filter: 'org', subTab: 'list' };
        // Merging keeps params that are not named here, so the ones to be cleared must be passed
        // as undefined.
        return navigation.dispatch(CommonActions.navigate('Catalogue', params, { merge: true }));
      }
    }
  };
  return { openBook, follow };
}
