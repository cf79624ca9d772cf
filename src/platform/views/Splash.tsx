import type { ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';

/** The picture of the app's start, for as long as nothing else can be drawn. */
export const Splash = (): ReactNode => (
  <View style={styles.page}>
    <Image source={require('../../../assets/splash.png')} style={styles.logo} />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  // As the system draws it, in `app.config.ts`.
  logo: { width: 160, height: 160 },
});
