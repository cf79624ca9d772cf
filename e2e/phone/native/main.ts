// The native side of a phone, as far as the app's bundle sees it. Runs in the bundle's own engine, before it.
import { registerCallable, setOnline, setTextSize } from './device';
import { expo, tapPush } from './expo';
import { bottomOf, focus } from './fields';
import * as member from './member';
import { nativeModule } from './nativeModules';
import { renderer } from './renderer';
import { staysOpen } from './windows';

interface Registry {
  runApplication(name: string, parameters: object, mode: number): void;
}

const phone = {
  ...member,
  screen: host.screen,
  focus,
  bottomOf,
  setOnline,
  setTextSize,
  tapPush,
  staysOpen,
  // Looks up the registry only when called: this code runs before the bundle, so it cannot be read
  // while "phone" is being made.
  start: () =>
    (globalThis as unknown as { RN$AppRegistry: Registry }).RN$AppRegistry.runApplication(
      'main',
      { rootTag: 1, initialProps: {}, fabric: true },
      0,
    ),
};
export type Phone = typeof phone;

/**
 * One clock, starting near 0, for the app's measurements, its frames and the times of touches, so
 * that these can be compared.
 */
const began = Date.now();
const performance = { now: () => Date.now() - began };

Object.assign(globalThis, {
  phone,
  expo,
  performance,
  global: globalThis,
  window: globalThis,
  RN$Bridgeless: true,
  nativeFabricUIManager: renderer,
  __turboModuleProxy: nativeModule,
  nativeModuleProxy: new Proxy({}, { get: (_, name: string) => nativeModule(name) }),
  RN$registerCallableModule: registerCallable,
  RN$LegacyInterop_UIManager_getConstants: () => ({}),
  RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({}),
  HermesInternal: { hasPromise: () => true, getRuntimeProperties: () => ({}) },
  nativePerformanceNow: performance.now,
  // React Native logs errors at level 3, and these fail the test; warnings and below are dropped.
  nativeLoggingHook: (text: string, level: number) => level >= 3 && host.fault(text),
  // About 60 frames a second. The id is that of a timer, which is why clearTimeout can cancel a
  // frame.
  requestAnimationFrame: (work: (now: number) => void) =>
    setTimeout(() => work(performance.now()), 16),
  cancelAnimationFrame: clearTimeout,
});
