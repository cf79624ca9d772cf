/** Browsers need no root for gestures, and the library weighs more than the rest of the start. */
export { View as GestureRoot } from 'react-native';
