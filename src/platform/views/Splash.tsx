import type { ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';

/** Follows the system's splash screen while the session loads. */
export const Splash = (): ReactNode => (
  <View style={styles.page}>
    <Image source={require('../../../assets/splash.png')} style={styles.logo} />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  // Same size as in `app.config.ts`.
  logo: { width: 160, height: 160 },
});
