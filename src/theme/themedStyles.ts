import { StyleSheet } from 'react-native';

import { _registerStyleRebuilder } from './tokens';

/**
 * `StyleSheet.create` for styles that use `Colors`: they are built again when the palette changes. Read them
 * while rendering, as in `styles.title`; a style taken out before keeps the old colours.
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
