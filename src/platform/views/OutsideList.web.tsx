/**
 * For lists in a Modal that is opened from another list: react-native-web takes them for a part of the outer
 * list, and they do not scroll. Can go when its Modal resets `VirtualizedListContext`, as on phones.
 */
export { VirtualizedListContextResetter as OutsideList } from 'react-native-web/dist/vendor/react-native/VirtualizedList/VirtualizedListContext';
