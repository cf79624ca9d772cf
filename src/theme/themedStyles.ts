import { StyleSheet } from 'react-native';

import { _registerStyleRebuilder } from './tokens';

/**
 * A style sheet that follows the palette. The object stays the same and its entries are replaced,
 * so a component that reads `styles.title` while rendering always gets the colours in force.
 */
export function themedStyles<T extends StyleSheet.NamedStyles<T>>(
  build: () => T & StyleSheet.NamedStyles<unknown>,
): T {
  const styles = {} as T;
  const rebuild = () => {
    Object.assign(styles, StyleSheet.create(build()));
  };
  rebuild();
  _registerStyleRebuilder(rebuild);
  return styles;
}
