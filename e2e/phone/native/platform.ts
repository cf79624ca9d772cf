import { android } from './android';
import { iphone } from './iphone';
import type { Windows } from './windows';

/** Its constants are under `getConstants`, as React Native asks for them. */
export type NativeModule = { [name: string]: unknown };

/** What only an Android phone or an iPhone has, or what they tell the app in different ways. */
export interface Platform {
  modules: { [name: string]: NativeModule };
  /** For `expo-constants`. */
  constants: object;
  pushToken: string;
  /** The notification that a tapped push hands to the app. The phones put its fields in different places. */
  requestOf(fields: object): object;
  /** What the app hears when the keyboard opens or closes: event and delay. */
  keyboardEvents(isOpen: boolean): [event: string, afterMs: number][];
  windows: Windows;
}

export const platform: Platform = host.os === 'ios' ? iphone : android;
