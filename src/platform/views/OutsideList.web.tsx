/**
 * Lists in a Modal take themselves for a part of the list that the Modal stands in: they neither
 * scroll nor keep their margins. This can go when react-native-web's Modal resets it, as a phone's does.
 */
export { VirtualizedListContextResetter as OutsideList } from 'react-native-web/dist/vendor/react-native/VirtualizedList/VirtualizedListContext';
